/*
 * Measures instantiating prefabs and looking up resource names, with content made for the purpose
 * in a temporary folder. Run writes the sources, builds them, points the game's folders at the
 * result and only then starts the game and the resource loader. MeasureInstances uses the built
 * templates, while MeasureCatalogue saves a long list of invented names, for which no bundles are
 * written. The folder is deleted at the end, even after an exception.
 */
using ContentBuilder;
using Engine;
using ResManager;

namespace Bench;

/// <summary>Cost of finding resources and instantiating them.</summary>
internal static class ResourcesSuite
{
    private const int Names = 20_000;
    private const int Soldiers = 1_000;
    private const int Templates = 20;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            WriteContent(folder + "/content");
            new ContentBuild(folder + "/content", folder + "/build").Run();
            (GameFolders.Package, GameFolders.Data) = (folder + "/build/game.zip", folder + "/data");
            // Declared inside the try block, so that the game is disposed before the folder is
            // deleted.
            using var game = new Game();
            ResourceLoad.InitResourceLoad();
            MeasureInstances(game);
            MeasureCatalogue();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void MeasureInstances(Game game)
    {
        // The clean-up destroys the soldiers that were made, so that they do not pile up in the
        // scene.
        Measure.Milliseconds("instances_ms", MakeSoldiers, cleanUp: game.Objects.DestroySceneObjects);

        static void MakeSoldiers()
        {
            // The remainder goes through the 20 templates in turn, so each is instantiated 50
            // times.
            for (var i = 0; i < Soldiers; i++)
                ResourceLoad.LoadPrefab($"Unit/Soldier{i % Templates}");
        }
    }

    /// <summary>
    /// Cost of finding a resource by name: for the first time, which includes reading the list from its file as after an update, and later.
    /// </summary>
    private static void MeasureCatalogue()
    {
        var list = new AssetTotalInfo();
        // Chunks of 20 make 1,000 bundles, each named after its first number: group400 holds items
        // 400 to 419.
        foreach (var group in Enumerable.Range(0, Names).Chunk(20))
            list.allAssetBundles.Add(new AssetInfo { bundleName = $"res/group{group[0]}.bundle", resources = [.. group.Select(Resource)] });
        ResourceLoad.SaveJson(list, $"{ResourceLoad.GetUpdateResPath()}/{PathConst.ASSET_INFO_FILE_NAME}");

        // Forgets what is already loaded, so that the first lookup has to read the list just
        // saved. The clean-up below does the same after a measured lookup.
        AssetBundleManager.ResetAll();
        Measure.Milliseconds("catalogue_ms", () => AssetBundleManager.FindFullName("group0/item0"), cleanUp: AssetBundleManager.ResetAll);
        Measure.Nanoseconds("lookup_ns", Names, () =>
        {
            for (var i = 0; i < Names; i++)
                AssetBundleManager.FindFullName("Group400/Item407");
        });
    }

    private static AssetResource Resource(int number)
    {
        // Integer division rounds down to the group's first number: 407 / 20 * 20 is 400, which
        // gives assets/resources/group400/item407. This must agree with the chunks above, or the
        // lookup of item 407 would find no such name.
        var name = $"assets/resources/group{number / 20 * 20}/item{number}";
        return new AssetResource { ResourceName = name, ResourcePath = name + ".template" };
    }

    /// <summary>Writes templates like the game's soldiers: a root with its components, a body of ten nodes, and a health bar.</summary>
    private static void WriteContent(string folder)
    {
        Directory.CreateDirectory(folder + "/resources/Unit");
        File.WriteAllText(folder + "/resources/Unit/Steel.material", """{ "Color": "#aabbcc" }""");
        var limbs = string.Join(",", Enumerable.Range(0, 10).Select(i => $$"""
            {
              "name": "Limb{{i}}", "position": [0, {{i}}, 0],
              "components": [{ "class": "MeshRenderer", "SharedMaterial": "Steel.material" }]
            }
            """));
        // Each template describes 13 nodes: the root, Bip, its ten limbs and HpSlider.
        for (var i = 0; i < Templates; i++)
            File.WriteAllText($"{folder}/resources/Unit/Soldier{i}.template", $$"""
                {
                  "components": [{ "class": "AudioSource" }],
                  "children": [{ "name": "Bip", "children": [{{limbs}}] }, { "name": "HpSlider" }]
                }
                """);
    }
}
