/*
 * Builds a small content folder into a package and checks what comes out, when a rebuild happens
 * and how mistakes are reported. The constructor writes sources that are valid together, and each
 * test changes some of them through Write before it builds again. Build tells whether anything has
 * changed, Version reads the record of the latest build, and Results lists the output files with
 * their times. Comparing these before and after shows whether a build has left earlier results
 * alone.
 */
using System.Text;
using ContentBuilder;
using Engine;
using GameHost;
using ResManager;
using Xunit;

public sealed class ContentBuildTests : ContentFolder
{
    /// <summary>
    /// The files form a chain: the scene uses the guard, the guard the steel material, and the
    /// material the picture. The scene writes the guard's path in lower case although the folder is
    /// "Unit", so lookups must ignore case.
    /// </summary>
    public ContentBuildTests()
    {
        Write("resources/Unit/Guard.template", """
            { "components": [{ "class": "MeshRenderer", "SharedMaterial": "/resources/looks/Steel.material" }] }
            """);
        Write("resources/looks/Steel.material", """{ "MainTexture": "/atlassprite/steel.png" }""");
        Write("resources/config/Tips.json", "{ } // The game itself accepts no comments here");
        Write("atlassprite/steel.png", TestImages.RedDot);
        Write("lua/Main.lua", "function Main() end");
        Write("scenes/First.scene", """{ "number": 3, "objects": [{ "name": "gate", "template": "/resources/unit/guard.template" }] }""");
        Write("figures/Monster/skin.material", "{}");
        Write("package/appinfo.json", """{ "appVersion": "1.2.0", "curLevel": 10 }""");
    }

    [Fact]
    public void Package_contains_bundles_with_dependencies_scripts_and_scenes()
    {
        Assert.True(Build());
        var package = ZipFileReader.At(Output + "/game.zip");
        var list = RecordJsonSerializer.Read<AssetTotalInfo>(package.Read("assets/pkg/assetinfo.json")!);
        var guard = list.allAssetBundles.Single(b => b.bundleName == "res/unit.bundle");
        // The guard names only the material. The picture's bundle gets into the list through the
        // material, so dependencies are followed to the end.
        Assert.Equal(["res/atlassprite.bundle", "res/looks.bundle"], guard.depends);
        Assert.Equal("assets/resources/unit/guard", guard.resources[0].ResourceName);
        Assert.Equal("assets/resources/unit/guard.template", guard.resources[0].ResourcePath);
        Assert.Equal(AssetInfo.HashOf(package.Read("assets/pkg/res/unit.bundle")), guard.hash);
        // The comment in the source has been removed and the rest is written without spaces.
        Assert.Equal("{}"u8, OpenBundle("config").Load<TextAsset>("assets/resources/config/tips.json")!.Bytes);
        Assert.Equal("lua/Main.lua", list.allLuaAsset.Single().bundleName);
        // The folder needs an entry of its own, directly before its file.
        Assert.True(package.IndexOf("assets/pkg/lua/") + 1 == package.IndexOf("assets/pkg/lua/Main.lua"));
        // The version record holds the hash of the asset list, and the list holds the hashes of
        // the bundles. The record comes from the output folder and the list from the zip, so both
        // must stem from the same build.
        Assert.Equal(("1.2.0", AssetInfo.HashOf(package.Read("assets/pkg/assetinfo.json"))),
            (Version().appVersion, Version().assetTotalHash));

        using var game = new Game();
        // The game loads from the finished zip, not from the sources. Loading advances only with
        // frames, hence the loop.
        GameFolders.Package = Output + "/game.zip";
        for (var operation = game.Scenes.Load(3); !operation.IsDone;)
            game.Frame(0.02);
        // A width of 1 is reached only if the scene, template, material and texture have all been
        // found.
        Assert.Equal(1, SceneObject.Find("gate")!.Get<MeshRenderer>()!.SharedMaterial!.MainTexture!.Width);
    }

    [Fact]
    public void Builds_are_incremental_and_deterministic()
    {
        Assert.True(Build());
        Assert.False(Build());
        var before = Version().assetTotalHash;
        // A newer time alone is enough to start a build, but as the content is the same, the hash
        // must be too.
        File.SetLastWriteTimeUtc(Sources + "/resources/looks/Steel.material", DateTime.UtcNow.AddHours(1));
        Assert.True(Build());
        Assert.Equal(before, Version().assetTotalHash);
        File.Delete(Sources + "/lua/Main.lua");
        Assert.True(Build());
        Assert.False(File.Exists(Output + "/pkg/lua/Main.lua"));
    }

    [Fact]
    public void Backup_copies_notes_and_byte_order_marks_do_no_harm()
    {
        Write("db/game.sql", "create table a (b);");
        Build();
        var before = Results();
        // Names that end in "~" or stand between "#" signs are ignored, so they neither start a
        // build nor cause an error.
        foreach (var path in new[] { "lua/Main.lua", "db/game.sql", "resources/looks/Steel.material", "scenes/First.scene" })
            Write(path + "~", "old");
        Write("figures/#man.figure#", "unsaved");
        Assert.False(Build());
        Assert.Equal(before, Results());

        // A note among the scripts does start a build, but its unbalanced quotes and bracket must
        // not be read as a script.
        Write("lua/Main.txt", "Note: \"Sound.Play\" it (");
        Assert.True(Build());
        var hash = Version().assetTotalHash;
        // Puts the three bytes of the UTF-8 mark before each text source. Pictures are left out
        // because the extra bytes would damage them.
        foreach (var path in Directory.GetFiles(Sources, "*", SearchOption.AllDirectories).Where(path => !path.EndsWith(".png")))
            File.WriteAllBytes(path, [.. Encoding.UTF8.Preamble, .. File.ReadAllBytes(path)]);
        Assert.True(Build());
        Assert.Equal(hash, Version().assetTotalHash);
    }

    [Fact]
    public async Task Concurrent_builds_into_one_folder_wait_for_each_other()
    {
        Write("update/lua/News.lua", "");
        var builds = Enumerable.Range(0, 4).Select(_ => Task.Run(() => ContentBuild.RunWithUpdate(Sources, Output)));
        // Exactly one of the four builds does the work. The others wait and then find nothing left
        // to change.
        Assert.Single(await Task.WhenAll(builds), hasChanged => hasChanged);
    }

    [Fact]
    public void Updates_must_have_the_version_of_the_package()
    {
        Write("update/package/appinfo.json", """{ "appVersion": "1.2.0" }""");
        // This first run succeeds, since both versions are 1.2.0. Raising only the package's
        // version then causes the error, which points to the update's file.
        ContentBuild.RunWithUpdate(Sources, Output);
        Write("package/appinfo.json", "{\n \"appVersion\": \"1.3.0\" }");
        var error = Assert.Throws<InvalidContentException>(() => ContentBuild.RunWithUpdate(Sources, Output)).Message;
        Assert.Equal("update/package/appinfo.json(1): the update must have the package's version, \"1.3.0\"", error);
        // The failed build has not replaced the earlier record.
        Assert.Equal("1.2.0", Version().appVersion);
    }

    [Fact]
    public void Keys_that_are_put_back_are_used_again()
    {
        Write("package/gameconfig.json", "{}");
        var (key, config) = (Output + "/update-key.pem", Output + "/pkg/gameconfig.json");
        Build();
        var trusting = File.ReadAllText(config);
        // With the key gone, the build makes a new one and the configuration changes with it.
        File.Move(key, key + ".copy");
        Build();
        Assert.NotEqual(trusting, File.ReadAllText(config));
        // Overwriting is needed because the build in between has written a key of its own to this
        // place.
        File.Move(key + ".copy", key, overwrite: true);
        Build();
        Assert.Equal(trusting, File.ReadAllText(config));
        // An empty key file is reported as an error and not replaced by a new key.
        File.WriteAllText(key, "");
        Assert.StartsWith($"{key}: this is not a key", ErrorsOfBuild());
    }

    [Fact]
    public void New_records_are_newer_even_after_clock_corrections()
    {
        Build();
        var record = Version();
        record.signedAt += 1_000_000;
        File.WriteAllBytes(Output + "/pkg/appinfo.json", RecordJsonSerializer.WriteUtf8(record));
        // As if a build had been interrupted while it wrote its records.
        Directory.CreateDirectory(Output + "/pkg.new");
        File.WriteAllBytes(Output + "/pkg.new/appinfo.json", []);
        Write("lua/Main.lua", "function Main() return end");
        Build();
        Assert.Equal(record.signedAt, Version().signedAt);
    }

    /// <summary>
    /// Each case gives a path, its faulty source and the start of the expected message, with the
    /// line number in brackets. Only the start is compared, so some cases leave out the rest of the
    /// text.
    /// </summary>
    [Theory]
    [InlineData("resources/looks/Steel.material", "{\n \"Colour\": 1 }", "(2): Material has no \"Colour\" that can be set")]
    [InlineData("resources/looks/Steel.material", "{\n \"MainTexture\": \"none.png\" }",
        "(2): \"MainTexture\": there is no Texture \"none.png\"")]
    [InlineData("resources/looks/Steel.material", "{ \"Color\": \"#fff\" }", "(1): \"#fff\" is not a colour; write \"#rrggbb\"")]
    [InlineData("resources/looks/Steel.material", "{ \"Blending\": \"Add\",\n \"Blending\": \"Add\" }",
        "(2): there already is a \"Blending\"")]
    [InlineData("resources/Unit/Ring.template", "{\n \"template\": \"Ring.template\" }",
        "(2): there is no template \"Ring.template\", or it contains this one")]
    [InlineData("lands/flat.land", "{\n \"FaceSize\": 0 }", "(2): \"FaceSize\" must be greater than 0")]
    [InlineData("sounds/BGM/still.music", "tempo 120", "(1): this file contains no sound")]
    [InlineData("figures/Monster/man.fig", "", "(1): the builder does not use files of this type in this folder")]
    [InlineData("resources/config/Tips.json", "{\n \"tips\": [ }", "(2): '}' is an invalid start of a value")]
    [InlineData("figures/monster/cloth.material", "{}", "(1): the name or folder of this file differs only in letter case")]
    [InlineData("db/game.txt", "", "(1): the builder does not use files of this type in this folder")]
    [InlineData("resources/looks/steel.txt", "", "(1): the game ignores extensions, so this file needs another name")]
    [InlineData("scenes/Second.scene", "{\n \"objects\": [],\n \"number\": 3 }", "(3): the number 3 is already used by")]
    [InlineData("lua/Main.lua", "local a = 1\nfunction Main( end", "(2): ")]
    [InlineData("db/game.sql", "create table a (b);\n\n-- No \"c\"\ninsert into c values (1)", "(4): no such table: c")]
    [InlineData("resuorces/a.txt", "", "(1): the builder does not use this folder")]
    [InlineData("resources/looks/damaged.png", "damaged", ": The image is damaged or has an unsupported format.")]
    public void Invalid_sources_are_reported_and_keep_the_last_build(string path, string source, string error)
    {
        // A good build has to come first, so that there are results which the failed one could
        // spoil.
        Build();
        var before = Results();
        Write(path, source);
        Assert.StartsWith($"content/{path}{error}", ErrorsOfBuild());
        Assert.Equal(before, Results());
    }

    /// <summary>
    /// Sorted, as the file system promises no order. The write times reveal a file that was written
    /// again with the same content.
    /// </summary>
    private (string, DateTime)[] Results() =>
        [.. Directory.GetFiles(Output, "*", SearchOption.AllDirectories).Order().Select(f => (f, File.GetLastWriteTimeUtc(f)))];

    private AppInfo Version() => RecordJsonSerializer.Read<AppInfo>(File.ReadAllBytes(Output + "/pkg/appinfo.json"));
}
