using System.Collections;
using Engine;

namespace GameHost;

/// <summary>The missiles of a cast hang at the caster's weapon until they are thrown. One that he has dropped is not thrown.</summary>
public sealed class HeldMissiles(ShotProfile flight) : UnitAbility
{
    private readonly Dictionary<BattleSkillInfo, CProjectile?> shown = [];
    private readonly HashSet<BattleSkillInfo> dropped = [];

    public static bool IsMissile(BattleSkillInfo entry) => entry._trajectory == (int)Trajectory.Missile;

    public void ShowInHand(BattleSequenceSkillInfo skill)
    {
        foreach (var entry in skill.Entries)
        {
            if (!IsMissile(entry))
                continue;
            ReleaseMissile(entry);
            dropped.Remove(entry);
            shown[entry] = CProjectile.ShowInHand(entry._projectile, Unit.GetBind(ROLE_EFFECT_BIND.WeaponPoint));
        }
    }

    /// <summary>Also throws an entry that was never held.</summary>
    public void Throw(in AimedEntry aimed) => Unit.StartRoutine(Throwing(aimed));

    public void Drop()
    {
        dropped.UnionWith(shown.Keys);
        OnClean();
    }

    /// <summary>What a dying caster held still flies, but is no longer seen on his weapon.</summary>
    protected internal override void OnClean()
    {
        foreach (var missile in shown.Values)
            missile?.BreakIn();
        shown.Clear();
    }

    protected internal override void OnSetUp() => dropped.Clear();

    private void ReleaseMissile(BattleSkillInfo entry)
    {
        if (shown.Remove(entry, out var missile))
            missile?.BreakIn();
    }

    private IEnumerator Throwing(AimedEntry aimed)
    {
        yield return Wait.StepsFor(aimed.Entry._sDelay_takeHand);
        ReleaseMissile(aimed.Entry);
        if (!dropped.Remove(aimed.Entry))
            Unit.Launch(flight, aimed);
    }
}
