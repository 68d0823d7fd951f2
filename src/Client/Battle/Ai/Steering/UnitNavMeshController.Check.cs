using Engine;

namespace GameHost;

/// <summary>Updates the navigation agent every seventh step: whether it is needed, its push priority and its radius.</summary>
public sealed partial class UnitNavMeshController
{
    private const float CheckDelay = 1.5f;
    private const int StepsBetweenChecks = 6;
    private const float RadiusGrowthPerStep = 0.01f;
    private const float RadiusInTheAir = 0.001f;
    private const int LeaderWithoutAgent = 5;

    /// <summary>Factor by which the navigation radius of a unit shrinks while it pushes through a crowd.</summary>
    private const float SqueezedRadiusFactor = 0.6f;

    private const int HeaviestWeight = 49;
    private const int LightestWeight = 0;
    private const int ChargingWeight = 39;
    private const int HeavyChargingWeight = 42;

    private float secondsSinceEnabled;
    private int stepsSinceCheck;

    protected override void OnEnabled() => secondsSinceEnabled = 0f;

    protected override void OnFixedStep()
    {
        // The checks start with the fight. Otherwise the result would depend on how long the armies stood before it.
        if (this.unit is not { } unit || unit.m_battleManager?.GetBattlefieldLodgic() is { IsFighting: false })
            return;
        if (Radius <= RadiusGrowthPerStep && !unit.UnitIsDead())
            GrowRadius(unit);
        else if (secondsSinceEnabled <= CheckDelay)
            secondsSinceEnabled += Time.Delta;
        else if (stepsSinceCheck < StepsBetweenChecks)
            stepsSinceCheck++;
        else
            Check(unit);
    }

    private void Check(CUnit unit)
    {
        stepsSinceCheck = 0;
        if (unit.m_leader == LeaderWithoutAgent || unit.UnitIsDead())
        {
            Close();
            return;
        }
        Agent.Enabled = NeedsAgent(unit);
        Priortiy = WeightOf(unit);
        GrowRadius(unit);
        Agent.AvoidsOthers = !PassesThroughUnits(unit) && !unit.Steering.CurrentMove.CannotBePushed;
    }

    private bool NeedsAgent(CUnit unit)
    {
        if (!unit.Enabled || HoldsPosition(unit))
            return false;
        if (waitsForFight)
            return Agent.Enabled;
        if (unit.Aerially() || unit.Unit_Hide())
            return false;
        if (unit.m_SudenStrike || unit.m_assault || unit.m_jump)
            return true;
        var status = unit.GetStatusManager();
        return !status.JudgeStatus(ROLE_STATE.Idle) && (Agent.Enabled || !status.JudgeStatus(ROLE_STATE.Born));
    }

    private static bool HoldsPosition(CUnit unit) => unit.m_lifeTime - CunitBase.UnlimitedLifeTime <= 0.00001f
        && unit.m_camp == CampIds.Self && BattleResourcesManager.Instance.IsTowerDefence;

    private static bool PassesThroughUnits(CUnit unit) => unit.m_raid || unit.m_ghost;

    private static int WeightOf(CUnit unit)
    {
        if (unit.m_assault)
            return HeaviestWeight;
        if (PassesThroughUnits(unit))
            return LightestWeight;
        var moving = unit.Steering.Push;
        var standing = unit.m_stopCollision;
        var status = unit.GetStatusManager();
        if (unit.m_SudenStrike)
            return Math.Max(moving, standing) > ChargingWeight ? HeavyChargingWeight : ChargingWeight;
        return status.UnitIsStop() || status.GetIsCanAttack() ? standing : moving;
    }

    /// <summary>
    /// Increases the radius of the unit's navigation agent by a small amount, up to its normal size; while the unit jumps,
    /// sets it to almost 0. Called repeatedly, so that a unit that lands or appears does not fling its neighbours aside.
    /// </summary>
    private void GrowRadius(CUnit unit)
    {
        var full = unit.m_collisionRadius * (unit.Steering.CurrentMove.IsPushingThrough ? SqueezedRadiusFactor : 1f);
        if (unit.m_jump)
            Radius = RadiusInTheAir;
        else if (!unit.Suppress())
            Radius = MathF.Min(full, Radius + RadiusGrowthPerStep);
    }
}
