using System.Collections;
using Engine;

namespace GameHost;

// Morale reaches a soldier as a skill that he casts on himself, without action, cooldown or refusal.
public abstract partial class UnitType
{
    private const int FirstMoraleSkill = 50020000;

    /// <summary>Seconds by which waiting morale comes later than the soldier's return.</summary>
    private const float MoraleMargin = 0.25f;

    /// <summary>The skills of the levels below 0 follow those of the <paramref name="nCount"/> levels above it.</summary>
    public override bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount)
    {
        var sid = FirstMoraleSkill + (value >= 0 ? value : nCount - value);
        var away = Form.MoraleWaits ? TimeOutOfReach() : 0f;
        if (away > 0f)
            StartRoutine(AwaitingReturn(away + MoraleMargin, sid));
        else
            UseSkill_Unit_Morale(sid, this);
        return true;
    }

    public override bool UseSkill_Unit_Morale(int _sid, CUnit nUnit)
    {
        if (!BattleSkillsManager.Instance.BattleSequenceSkillInfoDic.TryGetValue(_sid, out var skill))
            return false;
        var cast = new Cast(skill, _sid, nUnit);
        for (var i = 0; cast.Type == SkillsType.Initiative && i < skill.Entries.Length; i++)
            DeliverAfter(cast.TimeOf(i, evenly: false), EntryOf(cast, i) with { Skill = null });
        return true;
    }

    private float TimeOutOfReach() =>
        Math.Max(Invincible() ? TimeLeftOf(SAttribute.Invincible) : 0f, Unit_Hide() ? TimeLeftOf(SAttribute.Unit_Hide) : 0f);

    private float TimeLeftOf(SAttribute kind) => GetBufferManager().GetAttribute(kind) is { } effect ? effect._time - effect._timeCur : 0f;

    private IEnumerator AwaitingReturn(float delay, int sid)
    {
        yield return Wait.StepsFor(delay);
        UseSkill_Unit_Morale(sid, this);
    }
}
