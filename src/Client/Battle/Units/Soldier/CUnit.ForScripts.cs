using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Members that only scripts use. The battle itself uses <see cref="HitSenderRef"/> and <see cref="FigureStatusSkin"/>.</summary>
public partial class CUnit
{
    // A skin covers rider and mount together, so there is none for the mount alone.
    public SceneObject? PetrifactionHorse => null;
    public SceneObject? FrozenHorse => null;
    public SceneObject? GoldStoneHorse => null;

    // These do nothing. Hits are processed in the troop's step, and avoidance between soldiers does not need the last two.
    public void UpdateFightInfo() { }
    public void UpdateFightInfoExt() { }
    public void SendOneFightInfo(BattleFightInfo info) { }
    public void PlayHit() { }
    public void TakeBackHand() { }
    public void SetPassiveness(ulong key, PassiveResults results, bool operation) { }
    public bool UpdateOneSkill_By_Passiveness(ulong key, PassiveResults results, bool operation) => true;
    public bool Mark_Unit_Skill_Passiveness_Flag_Part(int _psid, ulong key, PassiveResults result, bool operation) => true;
    public void SetRvoLock(bool isLock) { }
    public void SetRovAIRadius(float radius) { }

    /// <summary>Finds the soldiers of both camps within the radius.</summary>
    public void CollectRoundAsObject(float radius, Dictionary<uint, CUnit> _dictObj) =>
        BFLogic.CollectRound(Position.X, Position.Z, radius, _dictObj, CampIds.Both);

    /// <summary>Finds the sender of a hit. A trap is never returned.</summary>
    public void AnalyzeFightInfo(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo info) =>
        (nUnit, nHero, nAmbush) = Resolve(info.Sender);

    public void AnalyzeFightInfo_Attribute(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo_Attribute attribute) =>
        (nUnit, nHero, nAmbush) = Resolve(attribute.Sender);

    public void AnalyzeFightInfo_Sequelae(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo_Sequelae sequela) =>
        (nUnit, nHero, nAmbush) = Resolve(sequela.Sender);

    /// <summary>
    /// Shows a skin with the material of <paramref name="sourceMaterital"/> over the whole figure, and returns it in
    /// <paramref name="materialRole"/>. Does nothing unless <paramref name="modeName"/> is the name of the soldier's model.
    /// </summary>
    public void SetMaterial(string modeName, ref SceneObject? materialRole, ref SceneObject? materialHorse, SceneObject? sourceMaterital)
    {
        if (modeName != m_modeName.Replace("Dy", ""))
            return;
        var skin = default(FigureStatusSkin);
        Show(ref skin, sourceMaterital);
        materialRole = skin.Skin ?? materialRole;
    }

    private (CUnit?, CHero?, CAmbush?) Resolve(HitSenderRef sender) => (sender.FindUnit(BFLogic), sender.FindHero(BFLogic), null);

    // Movement
    public Vector3 AIMoveTargetPos { get; set; }

    public void MoveAgent(Vector3 targetPosition, MoveType moveType)
    {
        if (m_Pause)
            return;
        switch (moveType)
        {
            case MoveType.Normal_Move:
                m_StatusManager.PlayRun(moveType);
                IsOpenAIMove = false;
                break;
            case MoveType.Skill_Assault or MoveType.Skill_Raid:
                (m_assault, IsOpenAIMove) = (true, false);
                break;
            case MoveType.SuddenStrike or MoveType.AI_Move:
                m_StatusManager.PlayRun(moveType);
                IsOpenRotate = false;
                IsOpenAIMove = true;
                AIMoveTargetPos = targetPosition;
                break;
        }
        SeekDestination(targetPosition, iStop: false);
        m_moveType = moveType;
    }

    public bool SeekDestination(Vector3 targetPos, bool iStop)
    {
        m_goalPosition = targetPos;
        return true;
    }

    /// <summary>Turns the soldier a little towards its target.</summary>
    public void UpdateTransformRotation()
    {
        if (CurTargetUnit is { } target && IsOpenRotate && !m_BehaviorTreeReady)
            TurnTo(target.Position, m_collisionRadius);
    }

    // Navigation
    public void SetNavmeshAgentPos(Vector3 targetPosition)
    {
        if (!m_Pause)
            Navigation?.SetNavmeshAgentPos(targetPosition);
    }

    // Conditions
    public bool IsUniqueSkill(int skillID) => skillID >= MinLongSkillId && skillID % 1000 == 100;
    public bool IsHaveSequelaeType(int nSequelaeid) => nSequelaeid == 0 || m_BufferManager.GetSequelae_Status((Sequelae)nSequelaeid);

    // Hit queue
    public BattleFightInfo? FightInfoAt(int index) => FightInfo.ElementAtOrDefault(index);

    /// <summary>Removes a message from the queue. It then belongs to the caller.</summary>
    public void RemoveOneFightInfo(BattleFightInfo info)
    {
        if (!UnitIsDead())
            FightInfo.Remove(info);
    }

    public void RemoveOneFightInfo(int index)
    {
        if (FightInfoAt(index) is not BattleHarmInfo hit)
            return;
        FightInfo.RemoveAt(index);
        RemoveFightInfoBufList(hit);
        Executor?.ReturnHarmInfoPrefabToPool(hit);
    }

    // Skills
    public bool PlayAttack(CUnit? unit, bool iCase, int nSelect, string? attack_name) => m_StatusManager.PlayAttack(attack_name);

    // Targets
    public bool IsAttackFindDestType(DesType _type) => m_InitiativenessManager.GetCommonSkill()?._destinationType == (int)_type;
    public bool IsAttackFindTargetDestTypeNormal() => IsAttackFindDestType(DesType.Enemy);
    public bool AStarMapIgnoreDiffCamp() => !IsAttackFindDestType(DesType.Opposite_Troop_Unit_Require_LittleArmor);

    // Figure
    public bool IsGoldStone => gold.IsActive;
    public SceneObject? PetrifactionRole => stone.Skin;
    public SceneObject? FrozenRole => ice.Skin;
    public SceneObject? GoldStoneRole => gold.Skin;

    // Presentation
    public void SetHpSliderComponnet(HpSliderPanel nHpSliderPanel) => AttachBar(nHpSliderPanel, "");
}
