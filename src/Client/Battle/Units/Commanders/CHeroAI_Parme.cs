namespace GameHost;

/// <summary>Tells the scripts which skill a commander is about to cast by himself.</summary>
public sealed class CHeroAI_Parme
{
    public int nSid;
    public int nCamp;

    public override string ToString() => $"skill {nSid} of camp {nCamp}";
}
