using Xunit;

namespace Engine.Tests.Storage;

public sealed class FilesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    // What a reader sees at any moment is also what a killed program leaves behind.
    [Fact]
    public void A_reader_never_sees_a_part_of_a_file()
    {
        var path = Path.Combine(folder, "new folder", "file");
        var texts = new[] { new string('a', 200_000), new string('b', 300_000) };
        Files.WriteWhole(path, texts[0]);
        File.WriteAllText(path + ".new", "left by a program that was killed");

        var writing = Task.Run(() =>
        {
            for (var i = 0; i < 100; i++)
                Files.WriteWhole(path, texts[i % 2]);
        });
        while (!writing.IsCompleted)
            Assert.Contains(File.ReadAllText(path), texts);
        Assert.True(writing.IsCompletedSuccessfully);
    }

    // On a full disk it would keep the room that the next attempt needs.
    [Fact]
    public void Nothing_is_left_of_what_could_not_be_written()
    {
        var path = Directory.CreateDirectory(Path.Combine(folder, "in the way")).FullName;
        var failure = Record.Exception(() => Files.WriteWhole(path, "text"));
        Assert.True(failure is IOException or UnauthorizedAccessException);
        Assert.Empty(Directory.GetFiles(folder));
    }
}
