using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Shows a cast's missiles at the caster's weapon until they are thrown. An interruption drops them.</summary>
public sealed class HeldMissileVisualsAbility(ProjectileFlightProfile shotProfile) : UnitAbility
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
    /// Launches the missile of an effect unit at its target when the time that it is held in hand is over. Also works for a missile that is
    /// not shown. Calling <see cref="Drop"/> before cancels the launch.
    /// </summary>
    public void Throw(in SkillDeliveryRequest request) => Unit.StartRoutine(Throwing(request));

    public void Drop()
    {
        dropped.UnionWith(shown.Keys);
        OnClean();
    }

    /// <summary>
    /// Removes the missiles shown at the caster's weapon. Missiles whose throw has started are still launched, even if the caster has died.
    /// </summary>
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

    private IEnumerator Throwing(SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(request.Effect._sDelay_takeHand);
        ReleaseMissile(request.Effect);
        if (!dropped.Remove(request.Effect))
            Unit.Launch(shotProfile, request);
    }
}
