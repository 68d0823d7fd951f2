using Engine;

namespace GameHost;

// Damage modifiers for the whole battle: army types that counter each other, and the gap in level or power between the sides.
public sealed partial class BattlefieldLogic
{
    private const int ByLevel = 1;

    /// <summary>Extra damage, in percent, that an army type deals to a type that it counters.</summary>
    public Dictionary<int, Dictionary<int, float>> ProfessionalRestraintDic { get; } = [];

    /// <summary>Damage, in percent, that an army type loses against a type that counters it.</summary>
    public Dictionary<int, Dictionary<int, float>> ProfessionalBeRestraintDic { get; } = [];

    /// <summary>Modifiers for damage dealt and taken by the troops, by camp.</summary>
    public Dictionary<int, CampDamageModifiers> CorpsDespicableData { get; } = [];

    /// <summary>Modifiers for damage of the commanders' weapons, by camp.</summary>
    public Dictionary<int, CampDamageModifiers> WeaponDespicableData { get; } = [];

    public void UpdateProfessionalRestraintDic(int armyType, int targetArmyType, float value) =>
        RowOf(ProfessionalRestraintDic, armyType)[targetArmyType] = value;

    public void UpdateProfessionalBeRestraintDic(int armyType, int targetArmyType, float value) =>
        RowOf(ProfessionalBeRestraintDic, armyType)[targetArmyType] = value;

    /// <summary>
    /// Sets the damage modifiers of the stronger side; on a tie that is the enemy. Type 1 compares levels and clears earlier modifiers; any
    /// other type compares powers and adds to them.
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
        CorpsDespicableData[stronger] = CampDamageModifiers.NotBelowZero(band.damageAddition, band.damageReduction);
        if (band.artifact != 0)
            WeaponDespicableData[stronger] = CampDamageModifiers.NotBelowZero(band.artifactDamageAddition, band.artifactDamageReduction);
    }

    private void SuppressByPower(int stronger, int percent)
    {
        Log.Info($"PowDifference(战力百分比) = {percent}");
        var band = InstanceManager.Config.GetBattlePowDespicableDic(input.DespicableId)?.Values.FirstOrDefault(band =>
            percent >= band.differenceMinValue && percent < band.differenceMaxValue && AppliesTo(band, stronger));
        if (band is null)
            return;
        new CampDamageModifiers(band.damageAddition, band.damageReduction).AddTo(CorpsDespicableData, stronger);
        if (band.artifact != 0)
            new CampDamageModifiers(band.artifactDamageAddition, band.artifactDamageReduction).AddTo(WeaponDespicableData, stronger);
    }
}
