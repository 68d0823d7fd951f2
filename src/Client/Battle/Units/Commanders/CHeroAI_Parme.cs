namespace GameHost;

/// <summary>Event data for the scripts: a skill that a commander has cast automatically.</summary>
public sealed class CHeroAI_Parme
{
    public int nSid;
    public int nCamp;

    public override string ToString() => $"skill {nSid} of camp {nCamp}";
}
