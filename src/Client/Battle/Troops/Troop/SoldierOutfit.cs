#pragma warning disable
namespace GameHost;

/// <summary>Writes a soldier's record into him.</summary>
internal static class SoldierOutfit
{
    private const float TopSpeed = 20f;
    private const string NoScript = "0";
    private const string GateDefenceTree = "BehaviorTreeAssets/HeroAITDMode";

    /// <summary>What his kind needs to know before it sets itself up.</summary>
    public static void Introduce(CUnit unit, UnitInfo info, CTroop troop) => throw new NotImplementedException();

    /// <summary>All the rest, afterwards.</summary>
    public static void Equip(CUnit unit, UnitInfo info, LordStruct lord) => throw new NotImplementedException();

    private static void SetStrength(CUnit unit, UnitInfo info, LordStruct lord) => throw new NotImplementedException();

    private static void SetChances(AttributeManager attributes, UnitInfo info) => throw new NotImplementedException();

    /// <summary>The battle's group of monsters can give all of them better chances than their own.</summary>
    private static void SetChancesOfMonsters(AttributeManager attributes) => throw new NotImplementedException();

    private static void SetDodge(AttributeManager attributes, float dodge) => throw new NotImplementedException();

    private static void SetMind(CUnit unit, UnitInfo info)
    {
        ReadOnlySpan<string?> trees =
            [info._baseBehaviorTree1, info._baseBehaviorTree2, info._ExtBehaviorTree1, info._ExtBehaviorTree2, info._ExtBehaviorTree3];
        foreach (var tree in trees)
            if (tree is not null)
                unit.AddBehaviorTreeStrToList(tree);
        if (info._AIScriptName is not (null or NoScript))
            unit.m_AIScriptName = info._AIScriptName;
        else if (BattleResourcesManager.Instance.BattleType == BattleTypes.TowerDefence)
            unit.AddBehaviorTreeStrToList(GateDefenceTree);
    }
}
