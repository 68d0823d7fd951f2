namespace GameHost;

/// <summary>A passive result that is being switched on or off.</summary>
internal readonly record struct PassiveResultToggleEvent(CUnit Unit, PassiveResults Result, bool On)
{
    public AttributeManager Attributes => Unit.Attributes;

    /// <summary>
    /// 1 when the result is switched on, and −1 when it is switched off. A rule that multiplies its change by
    /// this reverts it automatically.
    /// </summary>
    public int Sign => On ? 1 : -1;

    public int Value => Result._value;

    public float Percent => Result._percent;

    public int SignedValue => Sign * Value;

    public float SignedPercent => Sign * Percent;

    /// <summary>
    /// The result's second value, <c>_value_c</c>, divided by 100 and truncated. Negated when the result is switched off.
    /// </summary>
    public int SignedModifier => Sign * Result._value_c.v / 100;

    /// <summary>
    /// Returns a percentage of an amount, truncated to an integer. Keep the order of the operations: it affects the rounding.
    /// </summary>
    public static int PercentOf(int amount, float percent) => (int)(amount * percent * 100f / 10000f);
}
