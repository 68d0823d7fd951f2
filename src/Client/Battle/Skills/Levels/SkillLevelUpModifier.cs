using System.Globalization;
using SafeType;

namespace GameHost;

/// <summary>
/// Changes numbers of a skill for a level-up. <paramref name="Value"/> is added to them or, if <paramref name="Multiplies"/> is true, they
/// are multiplied by the value plus 1 (minus 1 for a negative value).
/// </summary>
/// <param name="OnAdded">Called with each number that the amount is added to, without the number's sign.</param>
internal readonly record struct SkillLevelUpModifier(float Value, bool Multiplies, SkillUpgradeKind Kind, Action<string>? OnAdded = null)
{
    /// <summary>
    /// Returns the current values of the numbers that a level-up would change, as texts for a skill's description.
    /// <paramref name="applyLevelUp"/> is called with a modifier that adds 0, so it changes nothing.
    /// </summary>
    public static List<string> ListChangedNumbers(Action<SkillLevelUpModifier> applyLevelUp)
    {
        var numbers = new List<string>();
        applyLevelUp(new SkillLevelUpModifier(0f, Multiplies: false, SkillUpgradeKind.Level, numbers.Add));
        return numbers;
    }

    private float Factor => Value < 0f ? Value - 1f : Value + 1f;

    private int TruncatedValue => (int)Value;

    public int Add(int number)
    {
        OnAdded?.Invoke(Math.Abs(number).ToString(CultureInfo.InvariantCulture));
        return number + TruncatedValue;
    }

    public float Add(float number)
    {
        OnAdded?.Invoke(MathF.Abs(number).ToString(CultureInfo.InvariantCulture));
        return number + Value;
    }

    public int Raise(int number) => Multiplies ? (int)(Factor * number) : Add(number);

    public float Raise(float number) => Multiplies ? Factor * number : Add(number);

    public void RaiseAttack(BattleSkillInfo effectUnit)
    {
        effectUnit.Atk = Raise((int)effectUnit.Atk);
        if (Multiplies)
            return;
        if (Kind == SkillUpgradeKind.Level)
            effectUnit.AtkExtLv += (SafeInt)TruncatedValue;
        if (Kind == SkillUpgradeKind.Break)
            effectUnit.AtkExtBreakLv += (SafeInt)TruncatedValue;
    }

    /// <summary>
    /// Raises the percentage of the effect unit's attribute entries with the id <paramref name="attributesid"/>. If that is below 1, raises
    /// the percentage of its periodic effects with the id <paramref name="sequelaeid"/> instead.
    /// </summary>
    public void RaisePercent(BattleSkillInfo effectUnit, int attributesid, int sequelaeid)
    {
        foreach (var attribute in AttributesOf(effectUnit, attributesid))
            attribute._percent = Raise((float)attribute._percent);
        if (attributesid >= 1)
            return;
        // For levels (not breaks and stars), the amount is always added to periodic effects, never used as a factor.
        var modifier = Kind == SkillUpgradeKind.Level ? this with { Multiplies = false } : this;
        foreach (var sequela in SequelaeOf(effectUnit, sequelaeid))
            sequela._percent = modifier.Raise((float)sequela._percent);
    }

    /// <summary>
    /// Applies this change to the offset of the effect unit's attribute entries with the id <paramref name="attributesid"/>; their second
    /// offset if <paramref name="isSecond"/> is true. If the id is below 1, changes the offset of its periodic effects with the id
    /// <paramref name="sequelaeid"/> instead.
    /// </summary>
    public void RaiseOffset(BattleSkillInfo effectUnit, int attributesid, int sequelaeid, bool isSecond)
    {
        foreach (var attribute in AttributesOf(effectUnit, attributesid))
        {
            if (isSecond)
                attribute.Offset2 = Raise((int)attribute.Offset2);
            else
                attribute.Offset = Raise((int)attribute.Offset);
        }
        if (attributesid >= 1)
            return;
        foreach (var sequela in SequelaeOf(effectUnit, sequelaeid))
            sequela.Offset = Raise((int)sequela.Offset);
    }

    public static IEnumerable<SattributeData> AttributesOf(BattleSkillInfo effectUnit, int id) =>
        id < 1 ? [] : effectUnit._sattributeData?.Where(a => a._attributesid == id) ?? [];

    public static IEnumerable<SequelaeData> SequelaeOf(BattleSkillInfo effectUnit, int id) =>
        effectUnit._sequelaeData?.Where(s => s._sequelaeid == id) ?? [];
}
