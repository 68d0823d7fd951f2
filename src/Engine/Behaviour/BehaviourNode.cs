namespace Engine;

/// <summary>A part of a running behaviour tree.</summary>
public abstract class BehaviourNode
{
    internal abstract TreeStatus Run();

    /// <summary>Forgets that it was running, because the tree has gone another way.</summary>
    internal abstract void Drop();
}
