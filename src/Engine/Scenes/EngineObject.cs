using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Anything that is made and destroyed by the game: scene objects, components and assets.</summary>
public abstract class EngineObject
{
    private static int lastId;

    /// <summary>Never used twice in a run.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>
    /// True from the call that destroys the object on, although it leaves the scene only at the end of the step or frame.
    /// </summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>The runtime's own number lies elsewhere in memory, and a battle looks soldiers up by their objects all the time.</summary>
    public sealed override int GetHashCode() => Id;
}

public static class EngineObjectExtensions
{
    /// <summary>The test of a held reference: false for null and for an object that was destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? obj) => obj is { IsDestroyed: false };
}
