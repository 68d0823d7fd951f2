namespace GameHost;

/// <summary>The first skill id of each source of skills.</summary>
public enum Skills_NoRane
{
    Skills_Nothing = 0,
    Skills_Common = 50000000,
    Skills_Ambush = 60000000,
    Skills_God = 70000000,
    Skills_ArtifactLink = 80000000,
    Skills_Artifact = 90000000,
}
