/*
 * Turns a troop id chosen by BattleToolkits into that troop's units through SoldiersOf, then makes
 * one of them the unit's target; the own-troop rule sets an aim point instead. The CanUseSkillId
 * methods call these rules, and the returned bool decides whether the skill is usable.
 */
namespace GameHost;

/// <summary>Aiming rules that first select a troop anywhere on the battlefield, then a unit in it.</summary>
public partial class HeroAI
{
    private const int MostHp = 0;
    private const int LeastHp = 1;

    private Dictionary<uint, CTroop> Troops => Battlefield.TroopObjDic;

    private bool AimAtOwnTroop()
    {
        // Drops the target left by an earlier rule, so only the aim point describes this cast.
        unit.CurTargetUnit = null;
        unit.m_curTargetPos = unit.m_Troop!.GetTroopPosition_Center() with { Y = unit.Position.Y };
        return true;
    }

    private bool AimAtFarthestTroop()
    {
        if (SoldiersOf(BattleToolkits.Demanded_Farthest_Troop(Battlefield.GetBattleUnitMap(), unit)) is not { } soldiers)
            return false;
        unit.CurTargetUnit = BattleToolkits.FindUnit_Farthest_Priority_leader(soldiers, unit);
        return true;
    }

    private bool AimAtLargestTroop()
    {
        var largest = SoldiersOf(BattleToolkits.Demanded_Troop_Max_Amount(EnemyCamp, Troops, null));
        // Falls back to a random enemy when the largest troop yields no unit.
        unit.CurTargetUnit =
            BattleToolkits.FindUnit_With_Hp(largest, MostHp, null) ?? BattleToolkits.Demanded_Troop_Random_Unit(EnemyCamp, Troops);
        return true;
    }

    private bool AimAtWeakestFriend()
    {
        var weakest = SoldiersOf(BattleToolkits.Demanded_Troop_Min_Hp(unit.m_camp, Troops, null));
        return AimAt(BattleToolkits.FindUnit_With_Hp(weakest, LeastHp, null));
    }

    /// <summary>
    /// On failure the previous target stays, because AimAt ignores null.
    /// </summary>
    private bool AimAtAnyOf(uint tid) => AimAt(BattleToolkits.FindAnyActiveUnitByTroop(SoldiersOf(tid)));

    /// <summary>
    /// Passing the strongest troop's own id as the exception yields the runner-up.
    /// </summary>
    private uint StrongestTroop(uint except = 0) => BattleToolkits.Demanded_Troop_Max_Atk(EnemyCamp, Troops, null, except);

    private Dictionary<uint, CUnit>? SoldiersOf(uint tid) => Troops.GetValueOrDefault(tid)?.UnitsMap;
}
