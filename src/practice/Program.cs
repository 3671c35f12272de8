/*
 * Starts the practice back end from command-line options, prints its address and waits for its
 * end. With a "record" option it writes recordings instead and never starts a server. A failure to
 * start or run prints its message and gives exit code 1.
 */
using Practice;
using Practice.Tutorials;

var options = new ConfigurationBuilder().AddCommandLine(args).Build();
var port = options.GetValue("port", 5480);
var folder = options["data"] ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "jentri", "practice");

if (options["record"] is { } recordings)
{
    Recording.Write(recordings);
    return 0;
}

try
{
    await using var server = await PracticeServer.StartAsync(port, folder, endsWithApps: options.GetValue("ends-with-apps", false), logs: true);
    Console.WriteLine($"Practice back end: {server.Address}/practice");
    await server.WaitForEndAsync();
    return 0;
}
catch (Exception exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
