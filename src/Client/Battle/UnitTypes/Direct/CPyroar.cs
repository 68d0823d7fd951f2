namespace GameHost;

/// <summary>Leads the pack he summons, and draws nothing from it himself.</summary>
public sealed class CPyroar : PackLeader;
