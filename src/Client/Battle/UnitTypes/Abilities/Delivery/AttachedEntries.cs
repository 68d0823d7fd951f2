namespace GameHost;

/// <summary>The entries that the passives attached to a skill add to each of its casts, if the caster has those passives.</summary>
public static class AttachedEntries
{
    public static void Start(UnitType caster, BattleSequenceSkillInfo skill, CUnit target)
    {
        foreach (var psid in skill._battlePassivenessVec.AsSpanOrEmpty())
        {
            var results = caster.GetPassivenessManager().PassivityContainsKey(psid)?._passiveResultsList;
            for (var i = 0; i < results?.Count; i++)
            {
                if (results[i] is { _uidExtData: { } entry } result && IsAttached(caster, result))
                    caster.InterruptWithCast(caster.DeliverAfter(result._delayTime, new AimedEntry(entry, target, i)));
            }
        }
    }

    private static bool IsAttached(UnitType caster, PassiveResults result) =>
        result._prType == (int)PassiveResultsType.Result_ADD_UID
        && (caster.Profile.AttachedEntryMode != AttachedEntryMode.WhenTargetMarked || caster.IsHaveAttributeType(result._needIdentifiers));
}
