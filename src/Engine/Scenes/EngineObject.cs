using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Base of everything that the game creates and destroys: scene objects, components and assets.</summary>
public abstract class EngineObject
{
    private static int lastId;

    /// <summary>Unique within a run of the program.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    /// <summary>True as soon as the object is destroyed, although it leaves the scene only at the end of the step or frame.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>
    /// Avoids the default hash code, which is stored outside the object's fields: battles look soldiers up by object all the time.
    /// </summary>
    public sealed override int GetHashCode() => Id;
}

public static class EngineObjectExtensions
{
    /// <summary>Whether a stored reference can still be used: false for null and for a destroyed object.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? obj) => obj is { IsDestroyed: false };
}
