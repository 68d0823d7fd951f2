using System.Numerics;

namespace GameHost;

/// <summary>Deployment before the fight: places both armies, and lets the player move, add and remove troops.</summary>
public sealed partial class BattleManager
{
    /// <summary>Starts to move a troop that is already deployed. False for null.</summary>
    public bool ReSetForcesPosition(CTroop? troop)
    {
        troop?.SetIdle();
        troop?._resetPosition = true;
        return troop is not null;
    }

    /// <summary>Arranges a troop in formation around a point. Returns the troop's position, or zero if it has no soldiers.</summary>
    public Vector3 UpdateForcesPosition(CTroop? troop, float x, float y, float z) =>
        troop?.HandleOnPlacePostion(x, y, z, input.DeploymentSlots.FacingOf(troop.Camp)) ?? Vector3.Zero;

    /// <summary>
    /// Confirms a troop at its position, or removes it from the field. Returns whether its corps has joined or left the army.
    /// </summary>
    public bool SetForcesPosition(CTroop? troop, bool iSure)
    {
        if (troop is null)
            return false;
        if (iSure)
            ConfirmTroop(troop);
        else
            RemoveUnconfirmedTroop(troop);
        if (FindOwnCorps(troop.Tid) is not { } corps || corps.DoBattle == iSure)
            return false;
        corps.DoBattle = iSure;
        return true;
    }

    /// <summary>Creates a side's troops for the current wave and places them on their deployment slots.</summary>
    /// <exception cref="InvalidDataException">The side has no soldiers able to fight, or some could not be created: the fight would have a
    /// meaningless result.</exception>
    private void Deploy(int camp)
    {
        var records = input.SetCorpDate(camp);
        if (!records.Exists(record => record._units.Any(soldier => soldier is { _modeid: > 0, _hp: > 0 })) && !HasPendingRelief(camp))
            throw new InvalidDataException($"Side {camp} has no soldiers able to fight.");
        if (camp == Own)
        {
            TroopTotalHp = 0;
            input.DeploymentSlots.Board.Clear();
        }
        else
        {
            TroopOpTotalHp = 0;
        }
        foreach (var record in records)
        {
            if (Attend_A_War(record, nSupportTroop: false)?.UnitsMap.Count != record._units.Count(soldier => soldier._modeid > 0))
                throw new InvalidDataException($"The soldiers of corps {record._cid} could not be created.");
            if (camp == Own)
                SetEmbattleTable(DeploymentSlots.NameOf(record._placeID), record._tid);
        }
    }

    private bool HasPendingRelief(int camp)
    {
        var relief = BattleReliefTroopsManager.Instance;
        return (camp == Own ? relief.SelfBattleAwaitIrdersRelierfTroopData : relief.EnemyBattleAwaitIrdersRelierfTroopData).Count > 0
            || battleLogic.m_BuildingManager!.GetBuildingDic().Values.Any(building => building.mCamp == camp);
    }

    private void ConfirmTroop(CTroop troop)
    {
        var isNew = troop._WereInFormations;
        troop._resetPosition = false;
        if (isNew)
        {
            troop._WereInFormations = false;
            battleLogic.Attend_A_War_Logic(troop, false, (SceneName)m_modeOfOperation, null);
        }
        troop.SetFightIdle();
        if (isNew)
            battleLogic.CommonSkillsLogic!.OnUpdateUnitSkill_By_Mobilization(false);
        var slot = GetEmbattlePlaceID((int)troop.Tid);
        foreach (var soldier in troop.UnitsMap.Values)
            soldier.m_placeID = slot;
    }

    private void RemoveUnconfirmedTroop(CTroop troop)
    {
        var soldiers = troop.UnitsMap.Values.ToArray();
        foreach (var soldier in soldiers)
        {
            soldier.m_InitiativenessManager.UnInitSkillTree();
            soldier.m_PassivenessManager.UnInitPassivitySkillTree();
        }
        Withdraw_A_War(troop.Tid, (SceneName)m_modeOfOperation);
        battleLogic.m_BattlefieldReports!.UnInitTroopsData(troop);
        foreach (var soldier in soldiers)
            soldier.uninit();
        battleLogic.CommonSkillsLogic!.OnUpdateUnitSkill_By_Mobilization(false);
    }
}
