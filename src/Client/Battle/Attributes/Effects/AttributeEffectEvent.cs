namespace GameHost;

/// <summary>What happens to an attribute effect. The first three values apply it, the others undo it.</summary>
internal enum AttributeEffectEventKind
{
    Applied,
    AppliedAsReplacement, // replaces another effect
    AppliedOnce,
    Over,
    Replaced,
    EndedWithAll,
}

/// <summary>An event of an attribute effect, with all that its <see cref="AttributeEffectRule"/> needs.</summary>
internal readonly struct AttributeEffectEvent(CUnit unit, BattleFightInfo_Attribute effect, AttributeEffectEventKind what)
{
    public CUnit Unit => unit;

    public BattleFightInfo_Attribute Effect => effect;

    public SattributeData Entry => effect.Entry;

    public AttributeEffectEventKind Event => what;

    public bool IsUndo => what >= AttributeEffectEventKind.Over;

    public bool IsOn => !IsUndo;

    public int Sign => IsUndo ? -1 : 1;

    // The effect's percentage, negated when the effect is undone: the same calculation then reverts the change.
    public float Percent => Sign * effect._percent;

    public float Percent2 => Sign * effect._percent2;

    public int Offset => Sign * effect._offset;

    public AttributeManager Attributes => unit.Attributes;

    public BufferManager Buffs => unit.GetBufferManager();

    /// <summary>The unit that sent the effect; null if it is not on the battlefield.</summary>
    public CUnit? Sender => effect.Sender.FindUnit(unit.BFLogic);

    /// <summary>
    /// The context of the same effect as if it were being applied, with values that are not negated. For rules that repeat their action
    /// when undone.
    /// </summary>
    public AttributeEffectEvent AsApplied => new(unit, effect, AttributeEffectEventKind.Applied);

    /// <summary>Amount that the effect derives from its sender: a percentage of the sender's attack, plus the offset.</summary>
    public int FromSenderAttack => Part(effect.SenderAttack, Percent) + Offset;

    /// <summary>A percentage of an attack, truncated to an integer twice.</summary>
    public static int Part(int attack, float percent) => (int)((int)(attack * percent) / 100f);

    /// <summary>Returns the offset plus a percentage of <paramref name="whole"/>, truncated after the addition.</summary>
    public int OffsetPlusPercentOf(int whole) => (int)(Offset + Percent * whole / 100f);

    /// <summary>Returns the offset plus a percentage of <paramref name="whole"/>, which is truncated before the addition.</summary>
    public int OffsetPlusTruncatedPercentOf(int whole) => Offset + (int)(Percent * whole / 100f);

    /// <summary>Damages (negative amount) or heals the unit that carries the effect, on behalf of the sender.</summary>
    public void ChangeHp(int amount) => effect.ChangeHp(unit, amount, SBuffType.Nothing);
}
