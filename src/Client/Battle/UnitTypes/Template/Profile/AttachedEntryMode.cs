namespace GameHost;

/// <summary>Which entries of the passives that are attached to a soldier's attack follow each of his blows.</summary>
public enum AttachedEntryMode
{
    None,
    All,

    /// <summary>One that asks for a marker follows only while he carries it.</summary>
    WhenTargetMarked,
}
