/*
 * Writes the bonus straight into the soldier's effect records and keeps no old value, so a second
 * call would add it again; SetPassiveness prevents that by remembering the key of each result
 * applied.
 */
namespace GameHost;

/// <summary>The passive result that strengthens one effect unit of the soldier's skills for the rest of the soldier's life.</summary>
internal static class SkillEffectBonusFromPassive
{
    public static void Apply(PassiveResults result, InitiativenessManager book)
    {
        var uid = result._strengthenUId;
        // Only one skill is changed: the last in the map with this uid among its direct effect
        // units, or else the fallback.
        var skill = book.GetSkillsMap().Values.LastOrDefault(s => s._battleSkillInfoVec?.Exists(effect => effect._uid == uid) == true)
            ?? book.GetCommonSkill_Addition();
        foreach (var effect in (skill?._battleSkillInfoVec).AsSpanOrEmpty())
        {
            if (effect._uid == uid)
                Strengthen(effect, result);
            // Follow-ups are searched one level deep, and only for this type.
            if (result._strengthenValueType == "attributedata")
                effect._uidExtData?.FindAll(followUp => followUp._uid == uid).ForEach(followUp => Strengthen(followUp, result));
        }
    }

    private static void Strengthen(BattleSkillInfo effect, PassiveResults result)
    {
        int value = result._value;
        switch (result._strengthenValueType)
        {
            case "atk":
                effect.Atk = effect.Atk.v + value;
                break;
            case "probability":
                // Adds a fixed step, not a share: 25 adds 0.25.
                effect._probability += value / 100f;
                break;
            case "attributedata":
                // Scales relative to the current time: 4 with a value of 50 becomes 6.
                foreach (var entry in effect._sattributeData.AsSpanOrEmpty())
                    if (entry._attributesid == result._needAttributesid)
                        entry._time += entry._time * value / 100f;
                break;
        }
    }
}
