using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Attacks, casts and passive skills, which the unit types implement. The methods return true when the call was handled.</summary>
public partial class CUnit
{
    /// <summary>The routines of the current cast, which are stopped when it is interrupted.</summary>
    public readonly List<Routine> m_skillHiteList = [];

    public bool iActionSkilling;

    /// <summary>Remaining seconds of the current cast.</summary>
    public float _skillTime;

    /// <summary>The skill that the AI has selected for the next cast; 0 for none.</summary>
    public int m_curSkillId;

    public int CurSkillId { get => m_curSkillId; set => m_curSkillId = value; }

    /// <summary>The soldier's active skills by id.</summary>
    public Dictionary<int, BattleSequenceSkillInfo> Skill_Unit_List() => m_InitiativenessManager.GetSkillsMap();

    /// <summary>The full cooldown in milliseconds.</summary>
    public virtual int Get_Unit_CD_Time(int sid) => m_InitiativenessManager.Get_Unit_CD_Time(sid);

    /// <summary>The remaining cooldown in milliseconds.</summary>
    public int Get_Unit_CD_Time_Cur(int sid) => m_InitiativenessManager.Get_Unit_CD_Time_Cur(sid);

    public abstract bool PlayAttack(CUnit? unit, bool iCase, int nSelect);

    public abstract bool Common_Atk_Callback(int id, SceneObject? target);

    public virtual bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos) => true;

    public abstract bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName);

    public abstract void AddOneBattleSkill_Pre(CUnit? unit, Vector3 targetPositon, bool iCommon, int uid, float delay, int nIndex);

    public abstract bool UseSkill_Unit_Useing(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool iAction);

    public abstract bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation);

    public abstract bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex);

    public abstract bool SuddenStrikeCallbackSuccess(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation);

    public abstract bool SuddenStrikeCallbackEnd(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation);

    public virtual bool SuddenStrikeCallbackLast(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) => true;

    public abstract bool SkillEnd_Callback(int skillId);

    public abstract void UseCooperateSkill(string message, bool isCompel);

    public abstract bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount);

    public abstract bool UseSkill_Unit_Morale(int _sid, CUnit nUnit);

    public abstract bool Mark_Unit_Skill_Passiveness_Flag(int _psid, ulong key, PassiveResults result, bool operation, bool isShowEffect);

    public abstract bool Update_Unit_Skill_Passiveness();

    public abstract bool Update_Unit_Skill_Passiveness_Status(PassiveResults result);

    public void StopAction(string message, bool isCompel)
    {
        if (!m_Pause)
            m_StatusManager.StopAction(isCompel);
    }

    public abstract void BreakInCommonAttack(string message, bool isCompel);

    /// <summary>Interrupts the current cast. Does nothing unless <paramref name="isCompel"/> is set.</summary>
    public virtual void BreakInSkill(string message, bool isCompel)
    {
        if (!isCompel || m_Pause)
            return;
        foreach (var routine in m_skillHiteList)
            StopRoutine(routine);
        m_skillHiteList.Clear();
        if (!UnitIsDead() && !BFLogic.OverFight)
            m_StatusManager.PlayFightIdle(iForce: true);
        (iActionSkilling, _skillTime) = (false, 0f);
        m_InitiativenessManager.SetSkillIDCur(0);
    }

    /// <summary>Switches immunities on or off. Those switched on end after <paramref name="nImmuneTime"/>.</summary>
    public void SetImmuneBuf(string? immuneBufStr, bool operation, float nImmuneTime, int sid, int updateType, float sustainTime)
    {
        m_BufferManager.SetImmuneBuf(immuneBufStr, operation, updateType, sustainTime);
        if (operation)
            StartRoutine(SetImmuneBufEnd(immuneBufStr, operation: false, nImmuneTime, sid));
    }

    /// <summary>Routine that switches immunities after a delay. The caller must start it.</summary>
    public IEnumerator SetImmuneBuf(string? nImmuneBufStr, bool operation, float delay, int sid, float nImmuneTime)
    {
        yield return Wait.StepsFor(delay);
        SetImmuneBuf(nImmuneBufStr, operation, nImmuneTime, sid, updateType: 0, sustainTime: 0f);
    }

    public IEnumerator SetImmuneBufEnd(string? nImmuneBufStr, bool operation, float delay, int sid) =>
        SetImmuneBuf(nImmuneBufStr, operation, delay, sid, nImmuneTime: 0f);

    public void UseSkillEvent(int sid, CUnit? unit) =>
        BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.EUnitUseSkill, this, sid);
}
