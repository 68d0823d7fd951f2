namespace GameHost;

/// <summary>Decides whether an effect unit harms, helps or ignores a soldier that it reaches.</summary>
public static class HarmOrHelpRules
{
    /// <summary>
    /// Returns whether an effect unit harms or helps a soldier that it reaches; null if it does not affect the soldier. Only traps can help
    /// soldiers of both sides.
    /// </summary>
    public static BATTLEFIGHT_TYPE? Decide(BattleSkillInfo effect, bool isFriend, HitSenderKind sender) =>
        ((Nocuity)effect._nocuity, (Impacts)effect._impacts) switch
        {
            (Nocuity.Opposite, Impacts.Harm) when !isFriend => BATTLEFIGHT_TYPE.Harm,
            (Nocuity.Both, Impacts.Harm) => BATTLEFIGHT_TYPE.Harm,
            (Nocuity.Friendly, Impacts.Assist) when isFriend => BATTLEFIGHT_TYPE.Assist,
            (Nocuity.Both, Impacts.Assist) when sender == HitSenderKind.Ambush => BATTLEFIGHT_TYPE.Assist,
            _ => null,
        };

    /// <summary>
    /// Whether the effect unit affects only enemies or only friends. This is required for its delivery to a whole
    /// troop or the whole battlefield.
    /// </summary>
    public static bool IsOneSided(BattleSkillInfo effect) => (Nocuity)effect._nocuity is Nocuity.Opposite or Nocuity.Friendly;

    /// <summary>Whether the effect unit itself harms enemies, while its follow-up effect units help friends.</summary>
    public static bool HarmsAndHelps(BattleSkillInfo effect) =>
        effect is { _nocuity: (int)Nocuity.Opposite_Harm_Friendly_Assist_Half, _uidExtType: (int)UidExtType.UidExtType_Spawn };
}
