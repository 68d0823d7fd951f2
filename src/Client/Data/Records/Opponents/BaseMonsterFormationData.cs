/*
 * Holds one corps's own copy of a monster group's battle settings. The CorpsData constructor for
 * group corps builds it, then passes skillLock and skillLv to SetSkillsLv, so changing this object
 * later does not change those skill levels or the group. The parameterless constructor leaves the
 * numbers at 0 until they are set or Normalize is called.
 */
namespace GameHost;

/// <summary>Modifiers that a monster group applies to each of its corps in one battle.</summary>
public sealed class BaseMonsterFormationData
{
    public int bossTroopid;
    public int bossPos;
    public int bosshp;
    public float atkParam;
    public float defParam;
    public float mdefParam;
    public float hpParam;
    public float bossparam;
    public float atkBossParam;
    public float defBossParam;
    public float mdefBossMdefParam;
    public int skillLock;
    public int skillLv;
    public int skillIntensive;
    public int weapon1;
    public int weapon1Lv;
    public int weapon1InLv;
    public int weapon1Star;
    public int weapon2;
    public int weapon2Lv;
    public int weapon2InLv;
    public int weapon2Star;
    public int weapon3;
    public int weapon3Lv;
    public int weapon3InLv;
    public int weapon3Star;
    public int weapon4;
    public int weapon4Lv;
    public int weapon4InLv;
    public int weapon4Star;
    public int battleLv;
    public int linkSkillLv;

    /// <summary>Seconds that the corps stays in the battle; unlimited if 0 or less.</summary>
    public float lifeTime;

    /// <summary>The lifetime in the form that <see cref="UnitInfo._lifeTime"/> expects.</summary>
    internal float SoldierLifeTime => lifeTime > 0f ? lifeTime : CunitBase.UnlimitedLifeTime;

    public float knowledge;
    public float intelligence;

    public BaseMonsterFormationData()
    {
    }

    /// <summary>
    /// The lifetime is not taken from the group: it stays 0, which SoldierLifeTime turns into the
    /// unlimited value.
    /// </summary>
    public BaseMonsterFormationData(CopyNpcGroupInfo nCopyNpcGroupInfo)
    {
        var group = nCopyNpcGroupInfo;
        bossPos = group.bossPos;
        // The boss's slot is the key; a slot without an entry gives id 0 instead of an exception.
        bossTroopid = group.MonsIdDic.GetValueOrDefault(group.bossPos);
        bosshp = group.bosshp;
        atkParam = group.atkParam;
        defParam = group.defParam;
        mdefParam = group.mdefParam;
        hpParam = group.hpParam;
        (bossparam, atkBossParam) = (group.bossparam, group.atkBossParam);
        (defBossParam, mdefBossMdefParam) = (group.defBossParam, group.mdefBossMdefParam);
        // The lock is exclusive in SetSkillsLv: skillLock 4 with skillLv 10 sets skills 1 to 3 to
        // level 10.
        skillLock = group.skillLock;
        skillLv = group.skillLv;
        skillIntensive = group.skillIntensive;
        weapon1 = group.weapon1;
        weapon2 = group.weapon2;
        weapon3 = group.weapon3;
        weapon4 = group.weapon4;
        weapon1Lv = group.weapon1Lv;
        weapon2Lv = group.weapon2Lv;
        weapon3Lv = group.weapon3Lv;
        weapon4Lv = group.weapon4Lv;
        (battleLv, linkSkillLv) = (group.battleLv, group.linkSkillLv);
    }

    /// <summary>Resets the modifiers to neutral values and the lifetime to unlimited.</summary>
    public void Normalize()
    {
        atkParam = defParam = mdefParam = hpParam = 1f;
        // A lock of 1 makes SetSkillsLv set no skill, since its loop starts at 1 and stops below
        // the lock.
        skillLock = skillLv = skillIntensive = 1;
        lifeTime = CunitBase.UnlimitedLifeTime;
    }
}
