using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The commander of a camp.</summary>
public sealed partial class CHero : Component
{
    public readonly Dictionary<int, BattleSequenceSkillInfo> _skillsMap = [];

    public BattlefieldLogic Battlefield { get; private set; } = null!;

    public List<int> SkillTree { get; } = [];

    public List<int> MainSkillTree { get; } = [];

    public bool Pause { get; set; }

    public void initHero(string _name, uint _uid, uint _tid, int __camp, BattleManager bmgr) => throw new NotImplementedException();

    public void ResetData(bool isRestart) => throw new NotImplementedException();

    public void ClearData() => throw new NotImplementedException();

    public void SetPause(bool pause) => throw new NotImplementedException();

    public void SetSkip(bool skip) => throw new NotImplementedException();

    public bool GetSkip() => throw new NotImplementedException();

    public int GetCamp() => throw new NotImplementedException();

    public void SetLordStruct_Info(float nPower, float nDef, float nIntelligence, float nMdef) => throw new NotImplementedException();

    public void UpdateLordStruct_Info(float nPowerOffset, float nDefOffset, float nIntelligenceOffset, float nMdefOffset) => throw new NotImplementedException();

    public LordStruct GetLordStruct_Info() => throw new NotImplementedException();

    public SceneObject GetArtifactLinePos() => throw new NotImplementedException();

    public bool AddOneSkill_Hero(int sid, int value, bool isAddition) => throw new NotImplementedException();

    public bool AddOneSkill_Pas_Hero(int sid, int value) => throw new NotImplementedException();

    public bool SetOneSkillStatus(int sid, bool _enable, bool iInit) => throw new NotImplementedException();

    public bool UpdateSkillLinkTree_Hero() => throw new NotImplementedException();

    public void ReSetSkillCD(int sid) => throw new NotImplementedException();

    public void ClearArtifactSkillCD(int sid) => throw new NotImplementedException();

    public void DamageCallback(int sid, int hpOffset, int damageCamp, CUnit? sender, CHero? hero) => throw new NotImplementedException();

    public void TroopDeadEvent(int nCamp, int nRace) => throw new NotImplementedException();

    public void Logic_IE(Vector3 nTargetPosition, Quaternion r, BattleSkillInfo battleSkillInfo, int nIndex) => throw new NotImplementedException();

    public bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit nTarget, Vector3 nTargetPosition, int nIndex) => throw new NotImplementedException();
}
