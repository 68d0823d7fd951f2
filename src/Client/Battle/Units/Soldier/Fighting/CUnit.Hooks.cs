using System.Numerics;

namespace GameHost;

/// <summary>What the battle tells a soldier. He ignores all of it unless his kind does not.</summary>
public partial class CUnit
{
    // He dealt a blow, or an effect of his reports back.

    /// <summary>His hit took HP from <paramref name="nUnit"/>.</summary>
    public virtual void UpdateHarmCallback(CUnit nUnit, int nSkillid) { }

    public virtual void UpdateStructDown(CUnit victim, int sid) { }

    public virtual void UpdateAttributeCallback(CUnit nUnit, int nSkillid) { }

    /// <summary>
    /// With himself: he has died, and may do a last deed. With another: an effect of his that reports back has reached that soldier.
    /// </summary>
    public virtual void UpdateSenderStatus(CUnit victim) { }

    public virtual void UpdateSenderSenderUseUid(CUnit victim) { }

    /// <summary>An area skill of his has counted whom it reached.</summary>
    public virtual void OnPartSkillCallBack(BattleSkillInfo battleSkillInfo, int allCount, int enemyCount, int friendCount) { }

    /// <summary>A flyer that only shows has arrived.</summary>
    public virtual void ProjectAtkCallBack() { }

    // He takes a blow.

    /// <summary>May lessen a harm before it is applied.</summary>
    public virtual void HarmReduceprobability(ref int nOffsetHp) { }

    public virtual void InjuredCallback() { }

    public virtual void UnderAttackCallback(CUnit? sender) { }

    /// <summary>He has lost HP to <paramref name="victim"/>, who fights hand to hand, and lives.</summary>
    public virtual void UpdateCounterattack(CUnit victim) { }

    /// <summary>He has lost HP to any soldier, and lives.</summary>
    public virtual void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId) { }

    public virtual void DodgeCallback() { }

    public virtual void ShieldDestoryCallbakc(BattleFightInfo_Attribute attribute) { }

    /// <summary>His own HP are gone.</summary>
    public abstract void UnitDeadCallback();

    // It happens to others.

    public virtual void UnitDeadCallback(CUnit? unit, int nCamp, int nRace, Vector3 nDeadPos) { }

    public virtual void TroopAllDead(int nCamp, int nRace, uint nTid) { }

    /// <summary>An effect has changed on a soldier whom he observes.</summary>
    public virtual void OnUpdateAttribute(CUnit unit, BattleFightInfo_Attribute attributeInfo, int reset, bool replace) { }

    // What he has summoned.

    /// <summary>A skill object of his has come, or with a false flag gone.</summary>
    public virtual void SetSummomInfo(int id, CSummon summon, bool nFlag) { }

    public virtual CSummon? GetSummomInfo(int id) => null;

    public virtual void AddChildSummon(CUnit nChild) { }

    public virtual void GetChildSummonInfo(Dictionary<uint, CUnit> dictObj, float radius) { }
}
