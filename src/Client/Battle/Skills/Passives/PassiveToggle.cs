namespace GameHost;

/// <summary>One result as it is switched on or off, with its numbers unwrapped.</summary>
internal readonly record struct PassiveToggle(CUnit Unit, PassiveResults Result, bool On)
{
    public AttributeManager Attributes => Unit.Attributes;

    /// <summary>What is added when it is switched on is subtracted when it is switched off.</summary>
    public int Sign => On ? 1 : -1;

    public int Value => Result._value;

    public float Percent => Result._percent;

    public int SignedValue => Sign * Value;

    public float SignedPercent => Sign * Percent;

    /// <summary>The second value as a modifier: in whole hundreds.</summary>
    public int SignedModifier => Sign * Result._value_c.v / 100;

    /// <summary>So many percent of an amount. The order of the steps decides how it is cut off.</summary>
    public static int PercentOf(int amount, float percent) => (int)(amount * percent * 100f / 10000f);
}
