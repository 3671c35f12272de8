/*
 * Checks that SecretStore keeps values on the disk, hides them there and gets over files that it
 * cannot use. The store works with two files in its folder, "secrets" and "secrets.key". When
 * either is damaged or closed to the user, Get must give null and the next Set must make the store
 * work again.
 */
using System.Text;
using Xunit;

namespace Engine.Tests.Storage;

public sealed class SecretStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Secrets_outlive_the_program_unreadable_to_others()
    {
        // Each call has a new store, so nothing can be answered from memory. The second Set must
        // also keep what the first one wrote.
        new SecretStore(folder).Set("accessToken", "s3cret-token");
        new SecretStore(folder).Set("refreshToken", "other");
        // Setting null removes the secret.
        new SecretStore(folder).Set("refreshToken", null);

        Assert.Equal("s3cret-token", new SecretStore(folder).Get("accessToken"));
        Assert.Null(new SecretStore(folder).Get("refreshToken"));
        foreach (var file in Directory.GetFiles(folder))
        {
            // Latin-1 has a character for each byte, so the search works on files that are no
            // valid text.
            Assert.DoesNotContain("s3cret", Encoding.Latin1.GetString(File.ReadAllBytes(file)));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }
    }

    [Theory]
    [InlineData("secrets", 0)]
    [InlineData("secrets", 40)]
    [InlineData("secrets.key", 0)]
    [InlineData("secrets.key", 32)]
    public void Damaged_files_count_as_empty_and_can_be_written_again(string name, int length)
    {
        var store = new SecretStore(folder);
        store.Set("key", "old");
        // The store has already been used, so it must notice on the next Get that the file under
        // it has changed.
        File.WriteAllBytes(Path.Combine(folder, name), new byte[length]);

        Assert.Null(store.Get("key"));
        store.Set("key", "new");
        Assert.Equal("new", store.Get("key"));
    }

    /// <summary>Somebody has started the program as another user before.</summary>
    [Theory]
    [InlineData("secrets")]
    [InlineData("secrets.key")]
    public void Files_that_this_user_may_not_read_count_as_empty_too(string name)
    {
        // An administrator reads files whatever their mode says, so the refusal could not be
        // brought about.
        Assert.SkipWhen(Environment.IsPrivilegedProcess, "This user may read everything.");
        var store = new SecretStore(folder);
        store.Set("key", "old");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(Path.Combine(folder, name), UnixFileMode.None);

        Assert.Null(store.Get("key"));
        // Writing must succeed although the old file cannot be opened by this user.
        store.Set("key", "new");
        Assert.Equal("new", store.Get("key"));
    }
}
