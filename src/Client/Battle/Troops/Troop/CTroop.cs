using Engine;

namespace GameHost;

/// <summary>A corps on the battlefield. Holds its pooled units until they die or the troop is withdrawn.</summary>
public sealed partial class CTroop : Component
{
    /// <summary>Troop id. The id of a unit is this number plus its slot.</summary>
    public uint _tid;

    /// <summary>Whether the troop was summoned or sent in during the battle.</summary>
    public bool m_SupportTroop;

    // Deployment flags: picked up again; placed but not confirmed yet.
    public bool _resetPosition;
    public bool _WereInFormations;

    private BattleManager battleManager = null!;
    private bool pause;
    private bool skipStatus;

    public uint Tid { get => _tid; set => _tid = value; }

    public bool SupportTroop { get => m_SupportTroop; set => m_SupportTroop = value; }

    public int Camp { get; set; }

    /// <summary>Configuration id of the corps.</summary>
    public int Cid { get; set; }

    /// <summary>Id of the player's corps; 0 if the troop does not belong to the player.</summary>
    public int CorpsID { get; set; }

    public int TroopLv { get; set; }

    public int TroopStar { get; set; }

    public int TroopQuality { get; set; }

    /// <summary>An <see cref="Army_Type"/>.</summary>
    public int ArmyType { get; set; }

    /// <summary>An <see cref="Army_Race"/>.</summary>
    public int Race { get; set; }

    /// <summary>Camp that the troop joined as a reinforcement; 0 for a regular troop.</summary>
    public int Relief { get; set; }

    public bool ISuper { get; set; }

    public bool BossTroop { get; set; }

    /// <summary>Number of unit slots at creation, including empty ones.</summary>
    public int UnitCount { get; set; }

    /// <summary>Units on the battlefield by id, including dead bodies and inactive units.</summary>
    public Dictionary<uint, CUnit> UnitsMap { get; } = [];

    public CTroopsData TroopsData_Record { get; } = new();

    /// <summary>Whether no unit is left standing.</summary>
    public bool IsAllDie { get; set; }

    /// <summary>Whether the last unit has left the battlefield.</summary>
    public bool WipeOut { get; set; }

    private BattlefieldLogic Fight => battleManager.GetBattlefieldLodgic();

    public SceneObject? FindUnit(uint uid) => UnitsMap.GetValueOrDefault(uid)?.Owner;

    public void SetIdle()
    {
        WipeOut &= UnitsMap.Count == 0;
        foreach (var unit in UnitsMap.Values)
            unit.ShowIdle(false, false);
    }

    public void SetFightIdle()
    {
        WipeOut &= UnitsMap.Count == 0;
        foreach (var unit in UnitsMap.Values)
        {
            unit.ShowFightIdle(false, false);
            unit.m_StatusManager.UpdateActionSpeed(); // the wave may begin before the next step does this
        }
    }

    public void SetVictory()
    {
        foreach (var unit in UnitsMap.Values)
            unit.ShowVictory();
    }

    public void SetFail()
    {
        foreach (var unit in UnitsMap.Values)
            unit.ShowFail();
    }

    public void SetDead()
    {
        foreach (var unit in UnitsMap.Values)
            unit.SetUnitDead(true, 0f);
    }

    public void SetPause(bool pause)
    {
        this.pause = pause;
        foreach (var unit in UnitsMap.Values)
            unit.SetPause(pause);
    }

    public bool GetSkip() => skipStatus;

    public void SetSkip(bool skip)
    {
        if (UnitsMap.Count > 0)
            skipStatus = skip;
        foreach (var unit in UnitsMap.Values)
            unit.SetSkip(skip);
    }

    public void CleanAllUnitsBuffer()
    {
        foreach (var unit in UnitsMap.Values)
            unit.CleanAllAttribute();
    }

    public void UpdateUnitPropertyReport(BattlefieldReports report)
    {
        foreach (var unit in UnitsMap.Values)
            report.UpdateUnitPropertyInfoDic(unit);
    }

    public void UpdateLifeTime_Troop(BattlefieldReports report) => report.UpdateLifeTime_Troop(Tid, TroopsData_Record.SurvivalTime);

    protected override void OnDestroyed()
    {
        battleManager?.Withdraw_A_War_Callback(Tid, CorpsID);
        UnitsMap.Clear();
    }
}
