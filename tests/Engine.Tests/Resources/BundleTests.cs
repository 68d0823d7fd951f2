/*
 * Checks that asset bundles open from nested archives, turn files into typed assets, share those
 * assets and let go of them. TestBundle.Zip makes the bundles in memory; the first test also
 * writes one to a temporary folder, because it opens bundles by path, while the others pass the
 * bytes to AssetBundle.Open directly. Dispose ends the game before it deletes that folder.
 */
using Engine;
using Xunit;

public sealed class BundleTests : IDisposable
{
    private const string DotPng = "iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAADklEQVR4nGP4z8AAQg0AD3oDfnfpf5cAAAAASUVORK5CYII=";

    private readonly Game game = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Bundles_open_from_archives_and_share_assets()
    {
        var package = folder + "/game.zip";
        // The package is a zip whose entries are zips themselves. The template in one bundle names
        // a material in the other, with a leading slash that stands for the Assets folder.
        File.WriteAllBytes(package, TestBundle.Zip(
            ("assets/pkg/res/looks.bundle", TestBundle.Zip(("Assets/Looks/Gold.material", """{ "Color": "#ffcc00" }"""))),
            ("assets/pkg/res/units.bundle", TestBundle.Zip(("Assets/Units/Coin.template", """
                { "components": [{ "class": "MeshRenderer", "SharedMaterial": "/Looks/Gold.material" }] }
                """)))));

        var looks = AssetBundle.Open($"jar:file://{package}!/assets/pkg/res/looks.bundle")!;
        // No frame runs between these calls and the reads of Result, so Result itself must deliver
        // the finished object.
        var loading = AssetBundle.OpenAsync(package + "/assets/pkg/res/units.bundle");
        var coin = loading.Result!.LoadAsync("assets/units/coin.template", typeof(Template));
        var gold = ((Template)coin.Result!).Instantiate().Get<MeshRenderer>()!.SharedMaterial;
        Assert.Same(looks.Load<Material>("ASSETS/looks/gold.material"), gold);

        looks.Close();
        // The variable still holds the material, but closing its bundle ends the asset's life,
        // which Exists reports.
        Assert.False(gold.Exists());
        Assert.Null(looks.Load<Material>("assets/looks/gold.material"));
        Assert.Null(AssetBundle.Open(package + "/assets/pkg/res/none.bundle"));
        Assert.Null(AssetBundle.Open(package + "/assets"));
    }

    [Fact]
    public void Images_load_as_texture_and_sprite_and_sounds_as_clips()
    {
        byte[] format = [16, 0, 0, 0, 1, 0, 1, 0, 2, 0, 0, 0, 4, 0, 0, 0, 2, 0, 16, 0];
        byte[] wav = [.. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, .. format, .. "data"u8, 4, 0, 0, 0, 1, 0, 255, 255];
        var bundle = AssetBundle.Open("test", TestBundle.Zip(
            ("a/Dot.png", Convert.FromBase64String(DotPng)), ("a/Damaged.png", new byte[] { 1, 2 }),
            ("a/Blip.wav", wav), ("a/Note.txt", "hello")));
        var texture = bundle.Load<Texture>("a/dot.png")!;
        Assert.Same(texture, bundle.Load<Sprite>("a/dot.png")!.Texture);
        // Two pixels of four bytes each: opaque red, then blue with an alpha of 128.
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 128], texture.Pixels);
        var clip = bundle.Load<AudioClip>("a/blip.wav")!;
        // The name comes from the stored entry, with its capital letter and without the extension,
        // although the path asked for is in lower case.
        Assert.Equal(("Blip", 1f), (clip.Name, clip.Length));
        Assert.Equal([1, -1], clip.Samples);
        Assert.Equal("hello", bundle.Load<TextAsset>("a/note.txt")!.Text);
        Assert.Null(bundle.Load<Texture>("a/damaged.png"));
        // Four files give three assets: the damaged image is left out, and Dot counts once
        // although it serves as both texture and sprite.
        Assert.Equal(3, bundle.LoadAllAsync(typeof(Asset)).Result!.Count);
    }

    [Fact]
    public void Unloading_unused_assets_keeps_those_in_use()
    {
        var bundle = AssetBundle.Open("test", TestBundle.Zip(("a/Dot.png", Convert.FromBase64String(DotPng)), ("a/Note.txt", "hello")));
        var sprite = bundle.Load<Sprite>("a/dot.png");
        var note = LoadWeakly(bundle, "a/note.txt");
        AssetBundle.DropUnusedAssets();
        // This use after the drop also keeps the sprite reachable during it; the note has only a
        // weak reference.
        Assert.Same(sprite, bundle.Load<Sprite>("a/dot.png"));
        Assert.False(note.IsAlive);
        Assert.NotNull(bundle.Load<TextAsset>("a/note.txt"));
    }

    /// <summary>
    /// Loading in a method of its own that is not inlined keeps a strong reference to the asset
    /// from lingering in the test's stack frame, where it would keep the note alive.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    private static WeakReference LoadWeakly(AssetBundle bundle, string path) => new(bundle.Load<TextAsset>(path));
}
