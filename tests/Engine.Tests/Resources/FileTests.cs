/*
 * Checks the file helpers: names that must stay inside a folder, files replaced while they are
 * read, and preferences that outlive a game. Each test works in a temporary folder of its own,
 * which Dispose deletes with all its content.
 */
using Engine;
using Xunit;

public sealed class FileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Separators become slashes and a leading one is dropped. A name may climb only as far as it
    /// has descended: "res/../b" gives "b", but "res/../../b" climbs once too often and gives null,
    /// as do names that leave nothing but the folder itself.
    /// </summary>
    [Theory]
    [InlineData("res/a.bundle", "res/a.bundle"), InlineData("res\\a.bundle", "res/a.bundle"), InlineData("/etc/passwd", "etc/passwd")]
    [InlineData("res/../b", "b"), InlineData("../b", null), InlineData("res/../../b", null), InlineData("..", null), InlineData("", null)]
    [InlineData("..\\b", null), InlineData(".", null)]
    public void External_names_cannot_leave_their_folder(string name, string? path) =>
        Assert.Equal(path is null ? null : $"{folder}/{path}", SafePathResolver.Join(folder, name));

    [Fact]
    public void Readers_see_complete_files_during_replacement()
    {
        var (file, content) = (folder + "/list.json", new byte[1 << 20]);
        // The first write comes before the task starts, so that the reader finds a file from the
        // outset.
        AtomicFileWriter.Write(file, content);
        var writing = Task.Run(() =>
        {
            for (var i = 0; i < 20; i++)
                AtomicFileWriter.Write(file, content);
        });
        while (!writing.IsCompleted)
            Assert.Equal(content.Length, File.ReadAllBytes(file).Length);
    }

    [Fact]
    public void Preferences_survive_restarts_and_damaged_files()
    {
        var file = folder + "/settings/preferences.json";
        using (var game = new Game())
        {
            Preferences.Open(file);
            Preferences.Set("memoryLv", 5);
            Preferences.Set("name", "亚瑟");
            game.Frame(0.02);
            // No frame follows these changes, so the end of the game must save them.
            Preferences.Remove("name");
            Preferences.Set("name", "Arthur");
        }
        using (new Game())
        {
            // Preferences is static, so this shows that values of the previous game are gone until
            // the file is opened.
            Assert.Equal(0, Preferences.GetInt("memoryLv"));
            Preferences.Open(file);
            Assert.Equal((5, "Arthur"), (Preferences.GetInt("memoryLv"), Preferences.GetText("name")));
            // A missing key gives the fallback, and a number read as a text gives an empty one.
            Assert.Equal((7, ""), (Preferences.GetInt("none", 7), Preferences.GetText("memoryLv")));
        }
        // A single file means that saving leaves no temporary file behind.
        Assert.Single(Directory.GetFiles(folder + "/settings"));
        File.WriteAllText(file, "{ \"memo");
        using (new Game())
        {
            Preferences.Open(file);
            Assert.Equal(0, Preferences.GetInt("memoryLv"));
        }
    }
}
