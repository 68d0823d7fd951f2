namespace GameHost;

/// <summary>The purpose of a hit message. Only harm can miss.</summary>
public enum BATTLEFIGHT_TYPE
{
    Harm = 1,
    Assist = 2,
}
