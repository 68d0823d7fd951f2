using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Projectiles: their launch, and the arrival of those that carry a skill's entry.
public abstract partial class UnitType
{
    public override bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex)
    {
        if (Profile.ProjectilesAreHarmless)
            return true;
        Apply(battleSkillInfo, unit, m_targetPos, nIndex);
        ShowCourse(battleSkillInfo, unit, m_targetPos);
        return true;
    }

    /// <summary>
    /// Lands an entry of the addition skill where a common shot has arrived. His own shots ask for none, but a script's can.
    /// </summary>
    protected void AddToShot(int entry, CUnit? target, Vector3 point)
    {
        var entries = Book.GetCommonSkill_Addition() is { } addition ? addition.Entries : [];
        if (entry >= 0 && entry < entries.Length)
            DeliverAfter(0f, new AimedEntry(entries[entry], target, point, entry) { ShowsCourse = true });
    }

    /// <summary>Sends a skill's entry on its flight when it leaves his hand.</summary>
    protected internal void ShootFromHand(in ShotProfile shotProfile, in AimedEntry aimed) => StartRoutine(Shooting(shotProfile, aimed));

    /// <summary>Fires an entry that arrives as a skill's.</summary>
    protected internal void Launch(in ShotProfile shotProfile, in AimedEntry aimed) =>
        Launch(shotProfile, aimed, ProjectileOffset(aimed.Entry), null);

    /// <summary>Fires the entry of the common attack with this index.</summary>
    protected void LaunchAttack(CUnit target, int index = 0)
    {
        if (index < AttackEntries.Length && Profile.AttackShot is { } shotProfile)
            Launch(shotProfile, new AimedEntry(AttackEntries[index], target, index), ProjectileOffset(AttackEntries[index]),
                Book.GetCommonSkill());
    }

    /// <summary>Where an entry's projectile starts, seen from the soldier.</summary>
    protected virtual Vector3 ProjectileOffset(BattleSkillInfo entry) => new(entry._senderPointX, entry._senderPointY, entry._senderPointZ);

    private void Launch(in ShotProfile shotProfile, in AimedEntry aimed, Vector3 muzzle, BattleSequenceSkillInfo? attack)
    {
        var payload = new ProjectilePayload(aimed.Entry._projectile, aimed.Entry, aimed.Index, muzzle, attack, Addition: -1);
        CProjectile.Shoot(shotProfile, this, aimed.Target.Unit, payload);
    }

    private IEnumerator Shooting(ShotProfile shotProfile, AimedEntry aimed)
    {
        yield return Wait.StepsFor(aimed.Entry._sDelay_takeHand);
        Launch(shotProfile, aimed);
    }
}
