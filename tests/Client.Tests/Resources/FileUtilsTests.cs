/*
 * Exercises file lookup against a real package built into a temporary folder, with up to three
 * layers that can hold the same file: the package, an expansion archive and the update folder.
 * Lookups go through the shared FileUtils instance, which remembers found paths between calls, so
 * a test that deletes a file behind its back has to purge them. xUnit creates the class anew for
 * each test, so each one starts its own game on fresh folders.
 */
using ContentBuilder;
using Engine;
using ResManager;
using Xunit;

public sealed class FileUtilsTests : IDisposable
{
    private readonly TestPackage package = new(
        ("other/Main.txt", "old"), ("other/Other.txt", "other"), ("other/a/one.txt", "1"), ("package/appinfo.json", "{}"));

    private static FileUtils Files => FileUtils.Instance;

    public void Dispose()
    {
        // The expansion path is static. Left set, it would make the next test start with an
        // archive whose folder the next line deletes.
        GameFolders.Expansion = "";
        package.Dispose();
    }

    [Fact]
    public void Files_in_the_update_folder_override_the_package()
    {
        Assert.Equal("old"u8.ToArray(), Files.GetDataFromFile("other\\Main.txt"));
        Assert.Equal($"{GameFolders.PackagedContent}/pkg/other/Main.txt", Files.FullPathForFilename("other/Main.txt"));
        // Main.txt has just been found in the package, so its path is already remembered. Saving
        // through ResourceLoad must make the new file win without a purge.
        ResourceLoad.SaveFile("new"u8.ToArray(), package.UpdateFolder + "/other/Main.txt");
        Assert.Equal("new"u8.ToArray(), Files.GetDataFromFile("other/Main.txt"));

        // A direct delete leaves the remembered path in place, so the file still counts as
        // existing. Only the purge lets the lookup fall back to the package.
        File.Delete(package.UpdateFolder + "/other/Main.txt");
        Assert.True(Files.IsFileExit("other/Main.txt"));
        Files.PurgeCachedEntries();
        Assert.Equal("old"u8.ToArray(), Files.GetDataFromFile("other/Main.txt"));
        Assert.Equal("other"u8.ToArray(), Files.GetDataFromFile(GameFolders.PackagedContent + "/pkg/other/Other.txt"));
    }

    [Fact]
    public void Expansion_archives_rank_between_package_and_update_folder()
    {
        GameFolders.Expansion = Path.GetFullPath(package.Published + "/../more.obb");
        File.WriteAllBytes(GameFolders.Expansion, AssetBundleWriter.Zip(
            [("assets/pkg/other/Main.txt", "more"u8.ToArray()), ("assets/pkg/other/Extra.txt", "extra"u8.ToArray())]));
        package.Restart();
        // Main.txt is in both archives and the expansion wins; Extra.txt is only in the expansion,
        // Other.txt only in the package.
        Assert.Equal(["more", "extra", "other"], Texts("other/Main.txt", "other/Extra.txt", "other/Other.txt"));
        ResourceLoad.SaveFile("new"u8.ToArray(), package.UpdateFolder + "/other/Main.txt");
        Assert.Equal(["new"], Texts("other/Main.txt"));
    }

    [Fact]
    public void Missing_files_are_not_cached_and_outside_paths_are_rejected()
    {
        // Looks the file up before it exists. It is then written directly rather than through
        // ResourceLoad, so a remembered miss would make the read below fail.
        Assert.Equal("", Files.FullPathForFilename("other/Late.txt"));
        TestPackage.Write(package.UpdateFolder + "/other/Late.txt", "late");
        Assert.Equal("late"u8.ToArray(), Files.GetDataFromFile("other/Late.txt"));
        // The file really exists, so the empty results come from the path check and not from a
        // missing file. From data/qev/update, "../../../secret" climbs to this same file.
        TestPackage.Write(GameFolders.Data + "/../secret", "x");
        Assert.Equal(["", "", "", ""], [
            Files.FullPathForFilename(null), Files.FullPathForFilename("../../../secret"),
            Files.FullPathForFilename(GameFolders.Data + "/../secret"), Files.FullPathForFilename("/etc/hostname")]);
    }

    /// <summary>
    /// An empty path means that the address is rejected. Accepted ones lose scheme and host but
    /// keep the query. In the last case the backslashes count as separators, so the path would lead
    /// into qev/update.
    /// </summary>
    [Theory]
    [InlineData("https://a.com/a/b.png?v=2", "/a/b.png?v=2"), InlineData("http://b.org/a/b.png", "/a/b.png")]
    [InlineData("https://a.com", ""), InlineData("https://a.com/../b.png", ""), InlineData("https://a.com/a/../../b.png", "")]
    [InlineData("https://a.com/qev/update/other/Main.txt", ""), InlineData("https://a.com/qev", "")]
    [InlineData("https://a.com/x/..\\qev\\update\\appinfo.json", "")]
    public void Web_addresses_map_into_the_data_folder_but_never_to_client_files(string url, string path) =>
        Assert.Equal(path.Length == 0 ? "" : GameFolders.Data + path, Files.GetHttpToLocalPath(url));

    [Fact]
    public void Files_and_folders_can_be_extracted_and_cleared()
    {
        Files.Copy(GameFolders.PackagedContent + "/pkg/other/a/one.txt", "copied/one.txt");
        Assert.Equal("1", File.ReadAllText(GameFolders.Data + "/copied/one.txt"));
        // A target that leaves the data folder is skipped without an exception.
        Files.Copy(GameFolders.Data + "/copied/one.txt", "../one.txt");
        Assert.False(File.Exists(GameFolders.Data + "/../one.txt"));
        Assert.True(ApkReader.Instance.CopyDirectory("pkg/other/a", "unpacked"));
        // CopyDirectory keeps the whole path inside the archive, with its "assets" prefix, below
        // the target folder.
        Assert.Equal("1", File.ReadAllText(GameFolders.Data + "/unpacked/assets/pkg/other/a/one.txt"));
        Assert.False(ApkReader.Instance.CopyDirectory("pkg/none", "unpacked"));

        File.SetAttributes(GameFolders.Data + "/copied/one.txt", FileAttributes.ReadOnly);
        var others = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(others + "/letter.txt", "not the game's");
        // Links to a folder, to a file and to nothing must go themselves, while what they point to
        // stays. Following them would delete the letter outside the data folder.
        Directory.CreateSymbolicLink(GameFolders.Data + "/copied/others", others);
        File.CreateSymbolicLink(GameFolders.Data + "/copied/letter", others + "/letter.txt");
        File.CreateSymbolicLink(GameFolders.Data + "/copied/gone", others + "/gone");
        Files.ClearFolder(GameFolders.Data);
        Assert.Empty(Directory.GetFileSystemEntries(GameFolders.Data));
        Assert.True(File.Exists(others + "/letter.txt"));
        Directory.Delete(others, recursive: true);
    }

    /// <summary>
    /// A missing file gives null, on which GetString throws, so the test fails instead of comparing
    /// an empty text.
    /// </summary>
    private static IEnumerable<string> Texts(params string[] names) =>
        names.Select(n => System.Text.Encoding.UTF8.GetString(Files.GetDataFromFile(n)!));
}
