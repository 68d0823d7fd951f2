namespace GameHost;

/// <summary>Whether an effect unit that reaches a soldier harms him, helps him or passes him by.</summary>
public static class HitFilter
{
    /// <summary>Null when nothing is sent. Only a trap helps both sides.</summary>
    public static BATTLEFIGHT_TYPE? Decide(BattleSkillInfo effect, bool isFriend, SenderKind sender) =>
        ((Nocuity)effect._nocuity, (Impacts)effect._impacts) switch
        {
            (Nocuity.Opposite, Impacts.Harm) when !isFriend => BATTLEFIGHT_TYPE.Harm,
            (Nocuity.Both, Impacts.Harm) => BATTLEFIGHT_TYPE.Harm,
            (Nocuity.Friendly, Impacts.Assist) when isFriend => BATTLEFIGHT_TYPE.Assist,
            (Nocuity.Both, Impacts.Assist) when sender == SenderKind.Ambush => BATTLEFIGHT_TYPE.Assist,
            _ => null,
        };

    /// <summary>It concerns one side only. Over a whole troop or the whole field no other kind is delivered.</summary>
    public static bool IsOneSided(BattleSkillInfo effect) => (Nocuity)effect._nocuity is Nocuity.Opposite or Nocuity.Friendly;

    /// <summary>It harms enemies and helps friends; its follow-up units are the other half.</summary>
    public static bool HarmsAndHelps(BattleSkillInfo effect) =>
        effect is { _nocuity: (int)Nocuity.Opposite_Harm_Friendly_Assist_Half, _uidExtType: (int)UidExtType.UidExtType_Spawn };
}
