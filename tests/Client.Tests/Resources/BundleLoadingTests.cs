/*
 * Checks how resources are found, loaded, shared and unloaded, using a small package built for
 * each test. Tests load through ResourceLoad or UiTextureManager, give the resource back by
 * destroying the instance or releasing it, and then ask Exists whether it is still in memory.
 * Normal unloading is delayed, so RunSeconds(2) has to pass before a test can expect a bundle to
 * be gone. Log lines such as "check ... is unused" show which bundle was dropped.
 */
using Engine;
using GameHost;
using ResManager;
using Xunit;

public sealed class BundleLoadingTests : IDisposable
{
    /// <summary>
    /// Guard needs Steel, which needs a picture below the other root, so one prefab pulls in a
    /// chain of three folders. The left and right signs each use the material of the other side,
    /// which makes their bundles depend on each other.
    /// </summary>
    private readonly TestPackage package = new(
        ("resources/Unit/Guard.template", """
            { "components": [{ "class": "MeshRenderer", "SharedMaterial": "/resources/looks/Steel.material" }] }
            """),
        ("resources/looks/Steel.material", """{ "MainTexture": "/atlassprite/icon/steel.png" }"""),
        ("atlassprite/icon/steel.png", TestImages.RedDot),
        ("resources/left/Sign.template",
            """{ "components": [{ "class": "MeshRenderer", "SharedMaterial": "/resources/right/Wood.material" }] }"""),
        ("resources/right/Sign.template",
            """{ "components": [{ "class": "MeshRenderer", "SharedMaterial": "/resources/left/Wood.material" }] }"""),
        ("resources/left/Wood.material", "{}"), ("resources/right/Wood.material", "{}"),
        ("resources/config/Tips.txt", "tips"), ("resources/config/More.txt", "more"));

    public void Dispose() => package.Dispose();

    [Fact]
    public void Resource_names_are_case_insensitive_and_use_both_roots()
    {
        Assert.Equal("assets/resources/unit/guard", AssetBundleManager.FindFullName("Unit\\GUARD"));
        Assert.Equal("assets/atlassprite/icon/steel", AssetBundleManager.FindFullName("Icon/Steel"));
        // A name that already starts with "assets/" is returned without a check, even if nothing
        // is there. CheckExistResource below does look, and reports false for it.
        Assert.Equal("assets/none", AssetBundleManager.FindFullName("assets/none"));
        Assert.Null(AssetBundleManager.FindFullName("Unit/None"));
        Assert.Equal((false, true), (ResourceLoad.CheckExistResource("assets/none"), ResourceLoad.CheckExistResource("unit/guard")));
        Assert.Equal(["more", "tips"], ResourceLoad.LoadAllAssetInDir<TextAsset>("Config").Select(t => t.Text));
        Assert.Null(ResourceLoad.LoadPrefab("Unit/None"));
        // A missing prefab gives null and must not fill the log.
        Assert.DoesNotContain(package.Lines, l => l.Contains("LoadPrefab"));
    }

    [Fact]
    public void Bundles_unload_with_dependencies_after_the_last_instance()
    {
        var first = ResourceLoad.LoadPrefab("Unit/Guard")!;
        var second = ResourceLoad.LoadPrefab("Unit/Guard")!;
        // The texture is the far end of the chain, so it shows whether dependencies live as long
        // as the prefab's last instance.
        var texture = first.Get<MeshRenderer>()!.SharedMaterial!.MainTexture!;
        package.Game.Objects.Destroy(first);
        package.RunSeconds(2);
        Assert.True(texture.Exists());

        // An instance that is inactive when it is destroyed must give up its bundle as well.
        second.Active = false;
        package.Game.Objects.Destroy(second);
        package.RunSeconds(2);
        Assert.False(texture.Exists());
        Assert.True(package.Logged("check \"res/unit.bundle\" is unused"));
        Assert.True(package.Logged("check \"res/looks.bundle\" is unused"));
        // Loading again after the unload must bring back the dependencies too.
        Assert.NotNull(ResourceLoad.LoadPrefab("Unit/Guard")!.Get<MeshRenderer>()!.SharedMaterial);
    }

    [Fact]
    public void Bundles_loaded_as_dependencies_keep_their_own_dependencies_when_used()
    {
        var guard = ResourceLoad.LoadPrefab("Unit/Guard")!;
        // The material's bundle is already in memory as a dependency of the guard. This load makes
        // it a user of its own, so the material and its texture must outlive the guard.
        var steel = ResourceLoad.LoadMaterial("looks/steel")!;
        package.Game.Objects.Destroy(guard);
        package.RunSeconds(2);
        Assert.Equal((true, true), (steel.Exists(), steel.MainTexture.Exists()));
        ResourceLoad.UnloadResource(steel);
        package.RunSeconds(2);
        Assert.Equal((false, false), (steel.Exists(), steel.MainTexture.Exists()));
    }

    [Fact]
    public void Cyclic_bundles_unload_together()
    {
        // Each bundle is held by the other, so counting references between bundles alone would
        // never reach zero. Both must stay while one sign is left, and both must go with the last.
        SceneObject[] signs = [ResourceLoad.LoadPrefab("left/Sign")!, ResourceLoad.LoadPrefab("right/Sign")!];
        var looks = signs.Select(s => s.Get<MeshRenderer>()!.SharedMaterial).ToArray();
        package.Game.Objects.Destroy(signs[0]);
        package.RunSeconds(2);
        Assert.All(looks, look => Assert.True(look.Exists()));
        package.Game.Objects.Destroy(signs[1]);
        package.RunSeconds(2);
        Assert.All(looks, look => Assert.False(look.Exists()));
    }

    [Fact]
    public void Loads_are_reference_counted_and_stale_releases_are_ignored()
    {
        var steel = ResourceLoad.LoadMaterial("looks/steel")!;
        // The second load returns the same object but counts separately, so the single release
        // below must not unload it.
        Assert.Same(steel, ResourceLoad.LoadMaterial("Looks/Steel"));
        ResourceLoad.UnloadResource(steel);
        package.RunSeconds(2);
        Assert.True(steel.Exists());

        // This takes effect at once, without waiting for frames, and although one load has not
        // been released.
        ResourceLoad.UnloadAllResource();
        Assert.False(steel.Exists());
        var fresh = ResourceLoad.LoadMaterial("looks/steel")!;
        // The old object has the same name as the fresh one. Its late release must not be counted
        // against the new load.
        ResourceLoad.UnloadResource(steel);
        package.RunSeconds(2);
        Assert.True(fresh.Exists());
        ResourceLoad.UnloadResource(fresh);
        package.RunSeconds(2);
        Assert.False(fresh.Exists());
    }

    [Fact]
    public void Text_assets_can_release_their_bundle_immediately()
    {
        // With bAfterRemove the load releases itself, so the bundle becomes unused without a call
        // to UnloadResource.
        Assert.Equal("tips", ResourceLoad.LoadTextAsset("config/tips", bAfterRemove: true)!.Text);
        package.RunSeconds(2);
        Assert.True(package.Logged("check \"res/config.bundle\" is unused"));
        ResourceLoad.AddDontUnload("res/config.bundle");
        ResourceLoad.LoadTextAsset("config/tips", bAfterRemove: true);
        package.RunSeconds(2);
        // The log line found above no longer counts here, so this checks only the second load,
        // whose bundle is now exempt from unloading.
        Assert.False(package.Logged("check \"res/config.bundle\" is unused"));
    }

    [Fact]
    public void Preloads_run_in_the_background_and_complete_once()
    {
        var ends = new List<string>();
        // The missing "Unit/None" must neither stop the other loads nor keep the callback from
        // running.
        ResourceLoad.PreloadResource(["Looks/Steel", "Unit/Guard", "Unit/None"], false, "battle", () => ends.Add("battle"), isCache: true);
        ResourceLoad.PreloadResource(["Config/Tips"], true, "stopped", () => ends.Add("stopped"), isCache: false);
        ResourceLoad.PreloadResource(["Unit/None"], false, "nothing", () => ends.Add("nothing"), isCache: false);
        ResourceLoad.StopPreloadByName("stopped");
        // No frame has run yet: a preload with nothing to load completes within the call itself.
        // The callback of the stopped one must not appear here or later.
        Assert.Equal(["nothing"], ends);
        package.Game.Objects.Destroy(ResourceLoad.LoadPrefab("Unit/Guard"));
        RealTime.RunUntil(() => ends.Count == 2);
        package.RunSeconds(2);
        // The extra two seconds would reveal a callback that runs twice.
        Assert.Equal(["nothing", "battle"], ends);
        Assert.NotNull(ResourceLoad.LoadMaterial("looks/steel")!.MainTexture);
        while (!package.Lines.Any(l => l.StartsWith("check \"res/config.bundle\" is unused"))) // the stopped load may still be in progress
        {
            ResourceLoad.CheckAllAssetBundle();
            package.RunSeconds(2);
        }
        // The only guard was destroyed, but the preload with isCache set to true keeps its bundle.
        // The bundle of the stopped preload, without the cache, was dropped above.
        Assert.DoesNotContain(package.Lines, l => l.StartsWith("check \"res/unit.bundle\" is unused"));
    }

    [Fact]
    public void Interface_loaders_share_sprites_until_unused()
    {
        var sprite = UiTextureManager.Instance.GetUiTexture("icon/steel")!;
        Assert.Same(sprite, UiTextureManager.Instance.GetUiTexture("icon/steel"));
        // The test sets the count by hand in place of an interface element. RemoveUnusedTexture
        // keeps a sprite with 1 and drops it with 0.
        sprite.References = 1;
        UiTextureManager.Instance.RemoveUnusedTexture();
        Assert.Same(sprite, UiTextureManager.Instance.GetUiTexture("icon/steel"));
        sprite.References = 0;
        UiTextureManager.Instance.RemoveUnusedTexture();
        // Dropping the sprite only releases its texture; the texture itself disappears after the
        // usual delay.
        Assert.True(sprite.Texture.Exists());
        package.RunSeconds(2);
        Assert.False(sprite.Texture.Exists());
        Assert.Null(UiTextureManager.Instance.GetUiTexture("icon/none"));

        UiTextureManager.Instance.GetUiTexture("icon/steel")!.References = 1;
        ResourceLoad.UnloadAllResource();
        // UnloadAllResource ignores the reference, so the manager must not hand out its remembered
        // sprite with a destroyed texture.
        Assert.True(UiTextureManager.Instance.GetUiTexture("icon/steel")!.Texture.Exists());
    }

    [Fact]
    public void Unbuilt_content_folders_can_be_used_directly()
    {
        AppConst.UseAssetBundle = false;
        // The package path now points to the plain source files, and the restart makes the game
        // use them.
        GameFolders.Package = package.Sources;
        package.Restart();
        // The setting is static, so it is restored before the first assertion; a failure below
        // cannot leave it switched off for other tests.
        AppConst.UseAssetBundle = true;
        var ended = false;
        // The width of 1 is that of the dot picture, so the whole chain from prefab to texture was
        // read from the folders.
        Assert.Equal(1, ResourceLoad.LoadPrefab("unit/guard")!.Get<MeshRenderer>()!.SharedMaterial!.MainTexture!.Width);
        Assert.Equal(["more", "tips"], ResourceLoad.LoadAllAssetInDir<TextAsset>("Config").Select(t => t.Text));
        ResourceLoad.PreloadResource(["Unit/Guard", "Unit/None"], false, "battle", () => ended = true, isCache: false);
        RealTime.RunUntil(() => ended);
    }
}
