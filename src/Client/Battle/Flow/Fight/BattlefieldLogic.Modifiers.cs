using Engine;

namespace GameHost;

// What changes the damage of the whole battle: kinds of army that counter each other, and the gap between the two sides.
public sealed partial class BattlefieldLogic
{
    private const int ByLevel = 1;

    /// <summary>What a kind of army gains against another.</summary>
    public Dictionary<int, Dictionary<int, float>> ProfessionalRestraintDic { get; } = [];

    /// <summary>What a kind of army loses to another.</summary>
    public Dictionary<int, Dictionary<int, float>> ProfessionalBeRestraintDic { get; } = [];

    /// <summary>By camp, for what its troops deal and take.</summary>
    public Dictionary<int, SuppressionBonus> CorpsDespicableData { get; } = [];

    /// <summary>By camp, for the commanders' weapons.</summary>
    public Dictionary<int, SuppressionBonus> WeaponDespicableData { get; } = [];

    public void UpdateProfessionalRestraintDic(int armyType, int targetArmyType, float value) =>
        RowOf(ProfessionalRestraintDic, armyType)[targetArmyType] = value;

    public void UpdateProfessionalBeRestraintDic(int armyType, int targetArmyType, float value) =>
        RowOf(ProfessionalBeRestraintDic, armyType)[targetArmyType] = value;

    /// <summary>
    /// Favours the stronger side, the enemy when both are equal. Type 1 compares levels and starts anew; any other powers.
    /// </summary>
    public void UpdateDespicable(int selfValue, int enemyValue, int type)
    {
        if (battleManager is null)
            return;
        if (type == ByLevel)
        {
            CorpsDespicableData.Clear();
            WeaponDespicableData.Clear();
        }
        var stronger = selfValue > enemyValue ? CampIds.Self : CampIds.Enemy;
        if (selfValue == 0 && enemyValue == 0)
            Log.Info(type == ByLevel ? "我方等级为0，敌方等级为0，不生效" : "我方战斗力为0，敌方战斗力为0，不生效");
        else if (type == ByLevel)
            SuppressByLevel(stronger, Math.Abs(selfValue - enemyValue));
        else
            SuppressByPower(stronger, (int)(100L * Math.Min(selfValue, enemyValue) / Math.Max(1, Math.Max(selfValue, enemyValue))));
    }

    private static Dictionary<int, float> RowOf(Dictionary<int, Dictionary<int, float>> table, int armyType) =>
        table.TryGetValue(armyType, out var row) ? row : table[armyType] = [];

    private static bool AppliesTo(DespicableData band, int stronger) => band.condition switch
    {
        1 => band.conditionCamp != stronger,
        -1 => band.conditionCamp == stronger,
        _ => true,
    };

    private void SuppressByLevel(int stronger, int gap)
    {
        Log.Info($"LvDifference(等级差) = {gap}");
        var band = InstanceManager.Config.GetBattleLvDespicableDic(input.DespicableId)?.Values.FirstOrDefault(band =>
            gap >= band.differenceMinValue && (gap < band.differenceMaxValue || band.differenceMaxValue == -1)
            && (band.conditionCamp == 0 || AppliesTo(band, stronger)));
        if (band is null)
            return;
        CorpsDespicableData[stronger] = SuppressionBonus.NotBelowZero(band.damageAddition, band.damageReduction);
        if (band.artifact != 0)
            WeaponDespicableData[stronger] = SuppressionBonus.NotBelowZero(band.artifactDamageAddition, band.artifactDamageReduction);
    }

    private void SuppressByPower(int stronger, int percent)
    {
        Log.Info($"PowDifference(战力百分比) = {percent}");
        var band = InstanceManager.Config.GetBattlePowDespicableDic(input.DespicableId)?.Values.FirstOrDefault(band =>
            percent >= band.differenceMinValue && percent < band.differenceMaxValue && AppliesTo(band, stronger));
        if (band is null)
            return;
        new SuppressionBonus(band.damageAddition, band.damageReduction).AddTo(CorpsDespicableData, stronger);
        if (band.artifact != 0)
            new SuppressionBonus(band.artifactDamageAddition, band.artifactDamageReduction).AddTo(WeaponDespicableData, stronger);
    }
}
