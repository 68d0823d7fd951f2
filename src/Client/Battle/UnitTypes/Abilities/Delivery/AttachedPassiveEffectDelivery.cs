/*
 * For each passive id of a skill, schedules the effect units carried by the caster's own matching
 * results, each after that result's delay.
 */
namespace GameHost;

/// <summary>Delivers the effect units of the passives that are attached to a skill, if the caster has these passives.</summary>
public static class AttachedPassiveEffectDelivery
{
    public static void Start(SoldierBase caster, BattleSequenceSkillInfo skill, CUnit target)
    {
        foreach (var psid in skill._battlePassivenessVec.AsSpanOrEmpty())
        {
            var results = caster.GetPassivenessManager().PassivityContainsKey(psid)?._passiveResultsList;
            // Without a results list the Count is null, and comparing i with null is false, so the
            // loop is skipped.
            for (var i = 0; i < results?.Count; i++)
            {
                if (results[i] is { _uidExtData: { } effect } result && IsAttached(caster, result))
                    caster.StopOnInterrupt(caster.DeliverAfter(result._delayTime, new SkillDeliveryRequest(effect, target, i)));
            }
        }
    }

    /// <summary>
    /// The attribute in _needIdentifiers is checked only in WhenCasterMarked mode; in any other
    /// mode the result type alone decides.
    /// </summary>
    private static bool IsAttached(SoldierBase caster, PassiveResults result) =>
        result._prType == (int)PassiveResultsType.Result_ADD_UID
        && (caster.Profile.MeleePassiveSelection != MeleePassiveSelectionMode.WhenCasterMarked
            || caster.IsHaveAttributeType(result._needIdentifiers));
}
