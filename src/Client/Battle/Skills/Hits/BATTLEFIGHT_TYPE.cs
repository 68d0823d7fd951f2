namespace GameHost;

/// <summary>What a hit message is for. Only harm can miss.</summary>
public enum BATTLEFIGHT_TYPE
{
    Harm = 1,
    Assist = 2,
}
