using Practice;

var options = new ConfigurationBuilder().AddCommandLine(args).Build();
var folder = options["data"] ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "jentri", "practice");

await using var server = await PracticeServer.StartAsync(
    options.GetValue("port", 5480), folder, endsWithApps: options.GetValue("ends-with-apps", false), logs: true);
Console.WriteLine($"Practice back end: {server.Address}/practice");
await server.WaitForEndAsync();
