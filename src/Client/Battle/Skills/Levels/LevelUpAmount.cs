using System.Globalization;
using SafeType;

namespace GameHost;

/// <summary>How far a number rises: by a value, or by a factor of 1 more (below zero: 1 less) than the value.</summary>
/// <param name="Tell">Hears of every number that rises, without its sign.</param>
internal readonly record struct LevelUpAmount(float Value, bool Multiplies, LevelUpKind Kind, Action<string>? Tell = null)
{
    /// <summary>For descriptions: the numbers that a rise would change, in its order. It changes none of them.</summary>
    public static List<string> ListChangedNumbers(Action<LevelUpAmount> rise)
    {
        var numbers = new List<string>();
        rise(new LevelUpAmount(0f, Multiplies: false, LevelUpKind.Level, numbers.Add));
        return numbers;
    }

    private float Factor => Value < 0f ? Value - 1f : Value + 1f;

    /// <summary>The value without its fraction.</summary>
    private int TruncatedValue => (int)Value;

    public int Add(int number)
    {
        Tell?.Invoke(Math.Abs(number).ToString(CultureInfo.InvariantCulture));
        return number + TruncatedValue;
    }

    public float Add(float number)
    {
        Tell?.Invoke(MathF.Abs(number).ToString(CultureInfo.InvariantCulture));
        return number + Value;
    }

    public int Raise(int number) => Multiplies ? (int)(Factor * number) : Add(number);

    public float Raise(float number) => Multiplies ? Factor * number : Add(number);

    public void RaiseAttack(BattleSkillInfo unit)
    {
        unit.Atk = Raise((int)unit.Atk);
        if (Multiplies)
            return;
        if (Kind == LevelUpKind.Level)
            unit.AtkExtLv += (SafeInt)TruncatedValue;
        if (Kind == LevelUpKind.Break)
            unit.AtkExtBreakLv += (SafeInt)TruncatedValue;
    }

    /// <summary>Raises the relative change of the attribute effects of this id, or without one that of the sequelae.</summary>
    public void RaisePercent(BattleSkillInfo unit, int attributesid, int sequelaeid)
    {
        foreach (var attribute in AttributesOf(unit, attributesid))
            attribute._percent = Raise((float)attribute._percent);
        if (attributesid >= 1)
            return;
        // With the level a sequela only ever adds.
        var amount = Kind == LevelUpKind.Level ? this with { Multiplies = false } : this;
        foreach (var sequela in SequelaeOf(unit, sequelaeid))
            sequela._percent = amount.Raise((float)sequela._percent);
    }

    /// <summary>Raises the whole change of the attribute effects of this id, or without one that of the sequelae.</summary>
    public void RaiseOffset(BattleSkillInfo unit, int attributesid, int sequelaeid, bool isSecond)
    {
        foreach (var attribute in AttributesOf(unit, attributesid))
        {
            if (isSecond)
                attribute.Offset2 = Raise((int)attribute.Offset2);
            else
                attribute.Offset = Raise((int)attribute.Offset);
        }
        if (attributesid >= 1)
            return;
        foreach (var sequela in SequelaeOf(unit, sequelaeid))
            sequela.Offset = Raise((int)sequela.Offset);
    }

    public static IEnumerable<SattributeData> AttributesOf(BattleSkillInfo unit, int id) =>
        id < 1 ? [] : unit._sattributeData?.Where(a => a._attributesid == id) ?? [];

    public static IEnumerable<SequelaeData> SequelaeOf(BattleSkillInfo unit, int id) =>
        unit._sequelaeData?.Where(s => s._sequelaeid == id) ?? [];
}
