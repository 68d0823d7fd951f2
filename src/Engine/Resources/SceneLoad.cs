namespace Engine;

/// <summary>The load of a scene. It is done at the start of a frame, after all creation hooks of the scene have run.</summary>
public sealed class SceneLoad : IOperation
{
    internal SceneLoad(int number) => Number = number;

    public int Number { get; }

    /// <summary>0 to exactly 1.</summary>
    public float Progress { get; internal set; }

    public bool IsDone { get; internal set; }
}
