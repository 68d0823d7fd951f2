using System.Numerics;

namespace GameHost;

/// <summary>Events that the battle reports to a soldier. They do nothing unless the unit type overrides them.</summary>
public partial class CUnit
{
    // Hits by this soldier, and callbacks from its effects.

    /// <summary>A hit by this soldier has taken HP from <paramref name="nUnit"/>.</summary>
    public virtual void UpdateHarmCallback(CUnit nUnit, int nSkillid) { }

    /// <summary>This soldier has killed <paramref name="victim"/> with this skill.</summary>
    public virtual void UpdateStructDown(CUnit victim, int sid) { }

    public virtual void UpdateAttributeCallback(CUnit nUnit, int nSkillid) { }

    /// <summary>
    /// With the soldier itself: it has died, and can act a last time. With another soldier: an effect that calls back its sender has
    /// reached it.
    /// </summary>
    public virtual void UpdateSenderStatus(CUnit victim) { }

    public virtual void UpdateSenderSenderUseUid(CUnit victim) { }

    /// <summary>An area skill of this soldier has hit these numbers of soldiers.</summary>
    public virtual void OnPartSkillCallBack(BattleSkillInfo battleSkillInfo, int allCount, int enemyCount, int friendCount) { }

    /// <summary>A purely visual projectile has arrived.</summary>
    public virtual void ProjectAtkCallBack() { }

    // Hits on this soldier.

    /// <summary>Can reduce damage before it is applied.</summary>
    public virtual void HarmReduceprobability(ref int nOffsetHp) { }

    public virtual void InjuredCallback() { }

    public virtual void UnderAttackCallback(CUnit? sender) { }

    /// <summary>This soldier has lost HP to <paramref name="victim"/>, a melee fighter, and survived.</summary>
    public virtual void UpdateCounterattack(CUnit victim) { }

    /// <summary>This soldier has lost HP to an attacker of any type, and survived.</summary>
    public virtual void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId) { }

    public virtual void DodgeCallback() { }

    public virtual void ShieldDestoryCallbakc(BattleFightInfo_Attribute attribute) { }

    /// <summary>This soldier has lost all HP.</summary>
    public abstract void UnitDeadCallback();

    // Events of other soldiers.

    public virtual void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) { }

    public virtual void TroopAllDead(int nCamp, int nRace, uint nTid) { }

    /// <summary>An effect has changed on a soldier that this soldier observes.</summary>
    public virtual void OnUpdateAttribute(CUnit unit, BattleFightInfo_Attribute attributeInfo, int reset, bool replace) { }

    // Summons of this soldier.

    /// <summary>A skill object of this soldier was placed or, if <paramref name="nFlag"/> is false, removed.</summary>
    public virtual void SetSummomInfo(int id, CSummon summon, bool nFlag) { }

    public virtual CSummon? GetSummomInfo(int id) => null;

    public virtual void AddChildSummon(CUnit nChild) { }

    public virtual void GetChildSummonInfo(Dictionary<uint, CUnit> dictObj, float radius) { }
}
