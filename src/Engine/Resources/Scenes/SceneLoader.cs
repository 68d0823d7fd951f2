namespace Engine;

/// <summary>Loads the numbered scenes of the game from the installed package.</summary>
public sealed class SceneLoader
{
    private readonly List<SceneLoad> loads = [];
    private readonly Dictionary<int, SceneLoad> prepared = [];
    private readonly List<Bundle> present = [];

    /// <summary>Raised with the number of a scene that begins to load.</summary>
    public event Action<int>? Loading;

    /// <summary>The scene that was last put in place of another one; empty before the first.</summary>
    public string ActiveName { get; private set; } = "";

    public int ActiveNumber { get; private set; } = -1;

    /// <summary>
    /// Loads a scene in the background and puts it in place of the present one, of which only objects marked
    /// <see cref="SceneObject.IsKept"/> stay; or, when <paramref name="beside"/> is set, adds it to that.
    /// </summary>
    /// <exception cref="ArgumentException">The package has no scene of this number.</exception>
    public SceneLoad Load(int number, bool beside = false)
    {
        if (!prepared.Remove(number, out var load))
            load = Read(number);
        load.IsBeside = beside;
        loads.Add(load);
        Loading?.Invoke(number);
        return load;
    }

    /// <summary>Begins to read a scene that will be loaded later.</summary>
    /// <exception cref="ArgumentException">The package has no scene of this number.</exception>
    public void Prepare(int number)
    {
        if (!prepared.ContainsKey(number))
            prepared[number] = Read(number);
    }

    /// <summary>Puts the scenes that were read meanwhile into the game, in the order in which they were asked for.</summary>
    internal void PlaceLoaded()
    {
        while (loads.Count > 0 && loads[0].IsRead)
        {
            var load = loads[0];
            loads.RemoveAt(0);
            if (load.Scene is { } scene)
                Place(load, scene);
        }
    }

    internal void CloseAll()
    {
        foreach (var bundle in present.Concat(loads.Concat(prepared.Values).Select(l => l.Bundle)))
            bundle.Close();
        loads.Clear();
        prepared.Clear();
        present.Clear();
    }

    private void Place(SceneLoad load, Scene scene)
    {
        if (!load.IsBeside)
            Replace(load.Number, scene);
        present.Add(load.Bundle);
        scene.Place();
        load.IsDone = true;
    }

    private void Replace(int number, Scene scene)
    {
        Game.Current.Objects.DestroyAllButKept();
        foreach (var bundle in present)
            bundle.Close();
        present.Clear();
        Game.Current.Drawn.Look = scene.Look with { };
        (ActiveName, ActiveNumber) = (scene.Name, number);
    }

    private static SceneLoad Read(int number)
    {
        var bytes = Archive.ReadFile($"{GameFolders.PackagedContent}/scenes/{number}{Bundle.Extension}")
            ?? throw new ArgumentException($"There is no scene {number} in \"{GameFolders.Package}\".");
        return new SceneLoad(number, Bundle.OpenAlone($"scene {number}", bytes));
    }
}
