using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Shows a cast's missiles at the caster's weapon until they are thrown. An interruption drops them.</summary>
public sealed class HeldMissilesAbility(ProjectileFlightProfile shotProfile) : UnitAbility
{
    private readonly Dictionary<BattleSkillInfo, CProjectile?> shown = [];
    private readonly HashSet<BattleSkillInfo> dropped = [];

    public static bool IsMissile(BattleSkillInfo effect) => effect._trajectory == (int)Trajectory.Missile;

    public void ShowInHand(BattleSequenceSkillInfo skill)
    {
        foreach (var effect in skill.Entries)
        {
            if (!IsMissile(effect))
                continue;
            ReleaseMissile(effect);
            dropped.Remove(effect);
            shown[effect] = CProjectile.ShowInHand(effect._projectile, Unit.GetBind(ROLE_EFFECT_BIND.WeaponPoint));
        }
    }

    /// <summary>
    /// Throws the missile of an effect unit when its time in the caster's hand is over, unless <see cref="Drop"/> is called before. Also
    /// works for a missile that is not shown.
    /// </summary>
    public void Throw(in SkillDeliveryRequest aimed) => Unit.StartRoutine(Throwing(aimed));

    public void Drop()
    {
        dropped.UnionWith(shown.Keys);
        OnClean();
    }

    /// <summary>Hides the missiles at the caster's weapon. Throws in progress continue, even if the caster has died.</summary>
    protected internal override void OnClean()
    {
        foreach (var missile in shown.Values)
            missile?.BreakIn();
        shown.Clear();
    }

    protected internal override void OnSetUp() => dropped.Clear();

    private void ReleaseMissile(BattleSkillInfo effect)
    {
        if (shown.Remove(effect, out var missile))
            missile?.BreakIn();
    }

    private IEnumerator Throwing(SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(aimed.Entry._sDelay_takeHand);
        ReleaseMissile(aimed.Entry);
        if (!dropped.Remove(aimed.Entry))
            Unit.Launch(shotProfile, aimed);
    }
}
