namespace Practice.Tests;

public static class TestFolder
{
    /// <summary>With all that is in it. A file that somebody was just writing may still arrive.</summary>
    public static void Delete(string folder)
    {
        for (var tries = 1; Directory.Exists(folder); tries++)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (IOException) when (tries < 20)
            {
                Thread.Sleep(100);
            }
        }
    }
}
