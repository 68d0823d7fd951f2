namespace Engine;

/// <summary>Loads the numbered scenes of the game from the installed package.</summary>
public sealed class SceneLoader
{
    private readonly List<SceneLoadOperation> operations = [];
    private readonly Dictionary<int, SceneLoadOperation> prepared = [];
    private readonly List<Bundle> loadedBundles = [];

    /// <summary>Raised with the number of a scene that begins to load.</summary>
    public event Action<int>? Loading;

    /// <summary>The scene that was last put in place of another one; empty before the first.</summary>
    public string ActiveName { get; private set; } = "";

    public int ActiveNumber { get; private set; } = -1;

    /// <summary>
    /// Loads a scene in the background and puts it in place of the present one, of which only objects marked
    /// <see cref="SceneObject.SurvivesSceneLoads"/> stay; or, when <paramref name="beside"/> is set, adds it to that.
    /// </summary>
    /// <exception cref="ArgumentException">The package has no scene of this number.</exception>
    public SceneLoadOperation Load(int number, bool beside = false)
    {
        if (!prepared.Remove(number, out var operation))
            operation = Read(number);
        operation.IsAdditive = beside;
        operations.Add(operation);
        Loading?.Invoke(number);
        return operation;
    }

    /// <summary>Begins to read a scene that will be loaded later.</summary>
    /// <exception cref="ArgumentException">The package has no scene of this number.</exception>
    public void Prepare(int number)
    {
        if (!prepared.ContainsKey(number))
            prepared[number] = Read(number);
    }

    /// <summary>Puts the scenes that were read meanwhile into the game, in the order in which they were asked for.</summary>
    internal void ActivateLoaded()
    {
        while (operations.Count > 0 && operations[0].IsRead)
        {
            var operation = operations[0];
            operations.RemoveAt(0);
            if (operation.Scene is { } scene)
                Place(operation, scene);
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

    private void Place(SceneLoadOperation operation, Scene scene)
    {
        if (!operation.IsAdditive)
            Replace(operation.Number, scene);
        loadedBundles.Add(operation.Bundle);
        scene.Place();
        operation.IsDone = true;
    }

    private void Replace(int number, Scene scene)
    {
        Game.Current.Objects.DestroySceneObjects();
        foreach (var bundle in loadedBundles)
            bundle.Close();
        loadedBundles.Clear();
        Game.Current.RenderList.Environment = scene.Look with { };
        (ActiveName, ActiveNumber) = (scene.Name, number);
    }

    private static SceneLoadOperation Read(int number)
    {
        var bytes = Archive.ReadFile($"{GameFolders.PackagedContent}/scenes/{number}{Bundle.Extension}")
            ?? throw new ArgumentException($"There is no scene {number} in \"{GameFolders.Package}\".");
        return new SceneLoadOperation(number, Bundle.OpenIsolated($"scene {number}", bytes));
    }
}
