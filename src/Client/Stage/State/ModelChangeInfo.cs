namespace GameHost;

/// <summary>The model variant that the server has chosen for a node.</summary>
public sealed class ModelChangeInfo
{
    public int nodeId;

    /// <summary>0 for the base model, 1 or 2 for a variant.</summary>
    public int saigao;
}
