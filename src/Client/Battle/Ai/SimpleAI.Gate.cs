using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Behaviour in gate defence: enemies follow their lane to the gate, damage it on arrival and disappear.</summary>
public sealed partial class SimpleAI
{
    private const float FadeTime = 1f;
    private const int HpWhenGone = -100;

    private bool hasArrived;

    private void MarchOnGate()
    {
        if (hasArrived)
            return;
        if (CannotAct || Unit.m_attract)
            Unit.NavmeshRunStop();
        else if (Unit.m_CharmStatus && Unit.CharmTargetUnit is { } charmer)
            MarchTo(charmer.Position);
        else if (IsActingOrCasting())
            return;
        else if ((Unit.CurTargetBuilding ??= FindTargetBuilding()) is { } gate)
            MarchTo(gate.Owner.Position);
        else
            Unit.NavmeshRunStop();
    }

    private CBuilding? FindTargetBuilding() => Unit.BFLogic!.m_BuildingManager?.GetTargetBuilding(EBuildingType.BaseBuilding, CampIds.Self);

    private void MarchTo(Vector3 point)
    {
        Unit.MoveAgentNavmesh(point);
        if (Unit.CurTargetBuilding is { } gate && IsArriveTarget(gate))
            AttackGate(gate);
    }

    private bool IsArriveTarget(CBuilding gate) =>
        Vector2.Distance(Owner.Position.ToGround(), gate.Owner.Position.ToGround()) <= Unit.m_radius + gate.GetRadius();

    private void AttackGate(CBuilding gate)
    {
        hasArrived = true;
        Unit.GetShaderColorController()?.SetAlphaFadeOut();
        Unit.m_Invincible = true;
        gate.SetCurHp(gate.GetCurHp() - GateDamageOf(Unit.m_modeId));
        Unit.BFLogic!.m_BattlefieldReports?.UpdateRunAway_Id(Unit.m_modeId);
        StartRoutine(Vanish());
    }

    private static int GateDamageOf(int model)
    {
        try
        {
            using var function = Util.GetLuaMethod("HandlerMagicTower", "GetCurDifficultyArenaData");
            if (function is not null)
                return function.Invoke<int, int>(model);
            Log.Error("HandlerMagicTower.GetCurDifficultyArenaData not found in the scripts. The gate takes no damage.");
        }
        catch (Lua.ScriptException exception)
        {
            Log.Failure("Cannot get the damage to the gate from the scripts", exception);
        }
        return 0;
    }

    /// <summary>
    /// Removes the unit from the battle. It does not react to this as to a death, or it would rise again at the gate. Once the battle is
    /// decided it stays, because the survivors are already counted.
    /// </summary>
    private IEnumerator Vanish()
    {
        yield return Wait.StepsFor(FadeTime);
        if (Unit.BFLogic!.FightResult != 0)
            yield break;
        Unit.iResurgence = false;
        Unit.m_Troop!.CountArrival();
        Unit.Attributes.SetCurHp(HpWhenGone);
    }
}
