using Engine;

namespace ContentBuilder;

/// <summary>
/// Scenes are part of the program: each goes into the package with everything that it needs, under the number that it gives.
/// </summary>
internal static class SceneSources
{
    public static IEnumerable<GameFile> Pack(IEnumerable<SourceFile> sources, AssetLibrary library)
    {
        var numbers = new Dictionary<int, string>();
        foreach (var source in sources)
        {
            var number = source.ReadData()["number"];
            if (!numbers.TryAdd(number.Whole, source.Place))
                throw number.Error($"the number {number.Whole} belongs to {numbers[number.Whole]}");
            yield return new GameFile("scenes", $"{number.Whole}{Bundle.Extension}", Bundles.Zip(library.Closure($"Assets/{source.Path}")));
        }
    }
}
