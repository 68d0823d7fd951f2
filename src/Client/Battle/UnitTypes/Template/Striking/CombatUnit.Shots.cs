using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Launches projectiles, and applies the skill entries that they carry on arrival.
public abstract partial class CombatUnit
{
    public override bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex)
    {
        if (Profile.ProjectilesAreHarmless)
            return true;
        Apply(battleSkillInfo, unit, m_targetPos, nIndex);
        ShowEntryEffect(battleSkillInfo, unit, m_targetPos);
        return true;
    }

    /// <summary>
    /// Delivers an entry of the addition skill where a common shot has hit. The unit's own shots never request one, but shots of scripts
    /// can.
    /// </summary>
    protected void DeliverAdditionEntry(int entry, CUnit? target, Vector3 point)
    {
        var entries = Book.GetCommonSkill_Addition() is { } addition ? addition.Entries : [];
        if (entry >= 0 && entry < entries.Length)
            DeliverAfter(0f, new AimedSkillEntry(entries[entry], target, point, entry) { ShowsEffect = true });
    }

    /// <summary>Launches the projectile of a skill entry after the entry's time in the caster's hand.</summary>
    protected internal void ShootFromHand(in ShotProfile shotProfile, in AimedSkillEntry aimed) =>
        StartRoutine(Shooting(shotProfile, aimed));

    /// <summary>Launches the projectile of a skill entry now.</summary>
    protected internal void Launch(in ShotProfile shotProfile, in AimedSkillEntry aimed) =>
        Launch(shotProfile, aimed, ProjectileOffset(aimed.Entry), null);

    /// <summary>Launches the projectile of the common attack's entry with this index.</summary>
    protected void LaunchAttack(CUnit target, int index = 0)
    {
        if (index < AttackEntries.Length && Profile.AttackShot is { } shotProfile)
            Launch(shotProfile, new AimedSkillEntry(AttackEntries[index], target, index), ProjectileOffset(AttackEntries[index]),
                Book.GetCommonSkill());
    }

    /// <summary>Launch position of an entry's projectile, relative to the unit.</summary>
    protected virtual Vector3 ProjectileOffset(BattleSkillInfo entry) => new(entry._senderPointX, entry._senderPointY, entry._senderPointZ);

    private void Launch(in ShotProfile shotProfile, in AimedSkillEntry aimed, Vector3 muzzle, BattleSequenceSkillInfo? attack)
    {
        var payload = new ProjectilePayload(aimed.Entry._projectile, aimed.Entry, aimed.Index, muzzle, attack, Addition: -1);
        CProjectile.Shoot(shotProfile, this, aimed.Target.Unit, payload);
    }

    private IEnumerator Shooting(ShotProfile shotProfile, AimedSkillEntry aimed)
    {
        yield return Wait.StepsFor(aimed.Entry._sDelay_takeHand);
        Launch(shotProfile, aimed);
    }
}
