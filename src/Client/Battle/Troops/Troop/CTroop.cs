using Engine;

namespace GameHost;

/// <summary>One corps on the battlefield. Its soldiers are pooled objects, which it holds until they fall or it is withdrawn.</summary>
public sealed partial class CTroop : Component
{
    /// <summary>Its soldiers count on from it, by their slots.</summary>
    public uint _tid;

    /// <summary>Summoned, or sent while the battle runs.</summary>
    public bool m_SupportTroop;

    // Marks of the deployment: picked up again, and made but not confirmed yet.
    public bool _resetPosition;
    public bool _WereInFormations;

    private BattleManager battleManager = null!;
    private bool pause;
    private bool skipStatus;

    public uint Tid { get => _tid; set => _tid = value; }

    public bool SupportTroop { get => m_SupportTroop; set => m_SupportTroop = value; }

    public int Camp { get; set; }

    /// <summary>The kind of corps.</summary>
    public int Cid { get; set; }

    /// <summary>The player's corps; 0 when it is none of the player's.</summary>
    public int CorpsID { get; set; }

    public int TroopLv { get; set; }

    public int TroopStar { get; set; }

    public int TroopQuality { get; set; }

    /// <summary>An <see cref="Army_Type"/>.</summary>
    public int ArmyType { get; set; }

    /// <summary>An <see cref="Army_Race"/>.</summary>
    public int Race { get; set; }

    /// <summary>The number of its camp when it came to relieve that camp.</summary>
    public int Relief { get; set; }

    public bool ISuper { get; set; }

    public bool BossTroop { get; set; }

    /// <summary>Slots it was made with, empty ones included.</summary>
    public int UnitCount { get; set; }

    /// <summary>Its soldiers on the field, the fallen who still lie there and those not called yet among them.</summary>
    public Dictionary<uint, CUnit> UnitsMap { get; } = [];

    public CTroopsData TroopsData_Record { get; } = new();

    /// <summary>Nobody of it stands any more.</summary>
    public bool IsAllDie { get; set; }

    /// <summary>Its last soldier has left the field.</summary>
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
            unit.m_StatusManager.UpdateActionSpeed(); // the wave may begin before another step does it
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
