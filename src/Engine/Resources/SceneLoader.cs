namespace Engine;

/// <summary>Loads the numbered scenes of the game.</summary>
public sealed class SceneLoader
{
    /// <summary>Name of the scene that was loaded last in place of the one before.</summary>
    public string ActiveName { get; private set; } = "";

    public int ActiveNumber { get; private set; } = -1;

    /// <summary>
    /// Loads a scene in the background and puts it in place of the present one, of which only objects marked
    /// <see cref="SceneObject.IsKept"/> stay; or, when <paramref name="beside"/> is set, adds it to that.
    /// </summary>
    public SceneLoad Load(int number, bool beside = false) => throw new NotImplementedException();
}
