namespace Engine;

/// <summary>Loads the game's scenes from the installed package, by number.</summary>
public sealed class SceneLoader
{
    private readonly List<SceneLoadOperation> operations = [];
    private readonly Dictionary<int, SceneLoadOperation> prepared = [];
    private readonly List<AssetBundle> loadedBundles = [];

    /// <summary>Raised with the number of the scene when loading begins.</summary>
    public event Action<int>? Loading;

    /// <summary>
    /// Name of the current scene: the last one that replaced another, not one that was added to it. Empty before the first scene.
    /// </summary>
    public string ActiveName { get; private set; } = "";

    public int ActiveNumber { get; private set; } = -1;

    /// <summary>
    /// Loads a scene in the background. It replaces the current scene, of which only objects with
    /// <see cref="SceneObject.SurvivesSceneLoads"/> stay, or is added to it if <paramref name="isAdditive"/> is true.
    /// </summary>
    /// <exception cref="ArgumentException">The package has no scene with this number.</exception>
    public SceneLoadOperation Load(int number, bool isAdditive = false)
    {
        if (!prepared.Remove(number, out var operation))
            operation = Read(number);
        operation.IsAdditive = isAdditive;
        operations.Add(operation);
        Loading?.Invoke(number);
        return operation;
    }

    /// <summary>Starts reading a scene in advance, to speed up a later <see cref="Load"/>.</summary>
    /// <exception cref="ArgumentException">The package has no scene with this number.</exception>
    public void Prepare(int number)
    {
        if (!prepared.ContainsKey(number))
            prepared[number] = Read(number);
    }

    /// <summary>
    /// Creates the objects of the scenes that have been read, in the order of the calls to
    /// <see cref="Load"/>: a scene also waits for all earlier ones. Called once per frame.
    /// </summary>
    internal void ActivateLoaded()
    {
        while (operations.Count > 0 && operations[0].IsRead)
        {
            var operation = operations[0];
            operations.RemoveAt(0);
            Activate(operation, operation.Scene ?? EmptyScene(operation.Number));
        }
    }

    internal void CloseAll()
    {
        foreach (var bundle in loadedBundles.Concat(operations.Concat(prepared.Values).Select(l => l.Bundle)))
            bundle.Close();
        operations.Clear();
        prepared.Clear();
        loadedBundles.Clear();
    }

    private void Activate(SceneLoadOperation operation, SceneAsset sceneAsset)
    {
        if (!operation.IsAdditive)
            Replace(operation.Number, sceneAsset);
        loadedBundles.Add(operation.Bundle);
        sceneAsset.Instantiate();
        operation.IsDone = true;
    }

    private void Replace(int number, SceneAsset sceneAsset)
    {
        Game.Current.Objects.DestroySceneObjects();
        foreach (var bundle in loadedBundles)
            bundle.Close();
        loadedBundles.Clear();
        Game.Current.Rendering.Environment = sceneAsset.Environment with { };
        (ActiveName, ActiveNumber) = (sceneAsset.Name, number);
    }

    /// <summary>
    /// Logs that a scene cannot be read, and returns an empty one in its place, so that callers do not wait for the scene forever.
    /// </summary>
    private static SceneAsset EmptyScene(int number)
    {
        Log.Error($"Scene {number} cannot be read. An empty one takes its place.");
        return new SceneAsset(new SceneEnvironment(), []);
    }

    private static SceneLoadOperation Read(int number)
    {
        var bytes = ZipFileReader.ReadFile($"{GameFolders.PackagedContent}/scenes/{number}{AssetBundle.Extension}")
            ?? throw new ArgumentException($"There is no scene {number} in \"{GameFolders.Package}\".");
        return new SceneLoadOperation(number, AssetBundle.OpenIsolated($"scene {number}", bytes));
    }
}
