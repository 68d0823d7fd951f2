namespace GameHost;

/// <summary>Which of its figures the server wants a node to show.</summary>
public sealed class ModelChangeInfo
{
    public int nodeId;

    /// <summary>0 for the first one, 1 and 2 for its variants.</summary>
    public int saigao;
}
