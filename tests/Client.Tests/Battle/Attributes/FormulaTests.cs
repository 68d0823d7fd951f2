/*
 * Checks the combat formulas against fixed numbers, and how the attribute and buff managers round,
 * expire and remove what they hold. The formulas are static and need no battle. The managers are
 * created directly and driven by hand.
 */
using GameHost;
using Xunit;
using static GameHost.BattleAlgorithm;

public sealed class FormulaTests
{
    /// <summary>
    /// Rows are computed when the property is read. Two of them share a pattern: a lead of 200 is
    /// worth 0.25, to which the critical adds 0.1 and 0.05 (0.4), while the miss adds 0.1 and loses
    /// 0.05 (0.3).
    /// </summary>
    public static TheoryData<string, double, double> Cases => new()
    {
        { "some defence", GetPhysicalDamage(100, 0, 0, 100, 0, 0), 90 },
        { "much defence", GetPhysicalDamage(100, 0, 0, 1000, 0, 0), 60 },
        { "defence far below 0", GetPhysicalDamage(100, 0, 0, 0, 5000, 0), 133.75 },
        { "pierced by percent, then by points", GetPhysicalDamage(100, 0.3, -0.1, 1000, 400, 0.5), 108 },
        { "magic on a far wiser commander", GetMagicDamage(100, 0, 9999, 0, 0), 20 },
        { "magic from a far wiser commander", GetMagicDamage(100, 99999, 0, 0, 0), 1100 },
        { "magic never heals", GetMagicDamage(100, 0, 9999, -0.2, -0.2), 0 },
        { "critical", GetCritDamage(-1000, 1.5, 1000, 0, 0.25, -7), -2007 },
        { "critical on the toughest", GetCritDamage(1000, 1.5, 0, 9999, 0, 0), 1000 },
        { "haste", GetAttactFrequency(1f, 100, 0), 0.9441 },
        { "slowness", GetAttactFrequency(1f, -1000, 0), 1.1491 },
        { "corrected interval", GetAttactFrequency(1.5f, 0, 50), 1 },
        { "both corrections add to a critical", GetCritProbability(300, 100, 0.1, 0.05), 0.4 },
        { "aim takes from a miss", GetMissProbability(200, 0, 0.1, 0.05), 0.3 },
        { "a better aim counts as equal", GetMissProbability(0, 500, 0, 0), 0 },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void Combat_formulas_return_the_expected_values(string law, double result, double expected) =>
        Assert.True(Math.Abs(result - expected) < 0.0001, $"{law}: {result}");

    [Fact]
    public void Attribute_providers_keep_three_decimals_and_one_buff_per_id()
    {
        var store = new UnitAttributeManager();
        store.SetFloat(UnitAttributeManager.Attribute.Speed, 1.2345f);
        // The number 35 must reach the same slot as Attribute.Speed, since scripts and tables can
        // only pass numbers.
        Assert.Equal(1.234f, store.GetFloat(35));

        var buffs = new UnitBuffManager();
        Array.ForEach([1, 2, 2, 3], buffs.AddBuff);
        // With 0.03 s left, buff 2 outlives the first update and is gone after the second. Buff 1
        // keeps its initial time and ends in the first, and buff 3 is removed by hand although it
        // has time left.
        buffs.HaveSameIDBuff(2)!.CurCD = buffs.HaveSameIDBuff(3)!.CurCD = 0.03f;
        buffs.RemoveBuffByID(3);
        buffs.UpdateProvider();
        Assert.Equal([2], Enumerable.Range(1, 3).Where(id => buffs.HaveSameIDBuff(id) is not null));
        buffs.UpdateProvider();
        Assert.Null(buffs.HaveSameIDBuff(2));
    }
}
