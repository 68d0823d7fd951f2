namespace GameHost;

/// <summary>What happens to an attribute effect. The first three apply it, the others undo it.</summary>
internal enum EffectEvent
{
    Applied,
    AppliedAsReplacement, // of another, which is replaced
    AppliedOnce,
    Over,
    Replaced,
    EndedWithAll,
}

/// <summary>An attribute effect to which something happens: all that a rule needs to know.</summary>
internal readonly struct EffectContext(CUnit unit, BattleFightInfo_Attribute effect, EffectEvent what)
{
    public CUnit Unit => unit;

    public BattleFightInfo_Attribute Effect => effect;

    public SattributeData Entry => effect.Entry;

    public EffectEvent Event => what;

    public bool IsUndo => what >= EffectEvent.Over;

    public bool IsOn => !IsUndo;

    public int Sign => IsUndo ? -1 : 1;

    // The effect's values, negated for the undo: the same calculation then takes back what it gave.
    public float Percent => Sign * effect._percent;

    public float Percent2 => Sign * effect._percent2;

    public int Offset => Sign * effect._offset;

    public AttributeManager Attributes => unit.Attributes;

    public BufferManager Buffs => unit.GetBufferManager();

    /// <summary>The sending soldier, while he is on the battlefield.</summary>
    public CUnit? Sender => effect.Sender.FindUnit(unit.BFLogic);

    /// <summary>For a rule that does the same again when it is undone.</summary>
    public EffectContext AsApplied => new(unit, effect, EffectEvent.Applied);

    /// <summary>The percent of the sender's attack, and the offset.</summary>
    public int FromSenderAttack => Part(effect.SenderAttack, Percent) + Offset;

    /// <summary>A percent of an attack, which is cut to a whole number twice.</summary>
    public static int Part(int attack, float percent) => (int)((int)(attack * percent) / 100f);

    /// <summary>The offset and the percent of <paramref name="whole"/>, cut after they are added.</summary>
    public int OffsetPlusPercentOf(int whole) => (int)(Offset + Percent * whole / 100f);

    /// <summary>The offset and the percent of <paramref name="whole"/>, which is cut by itself.</summary>
    public int OffsetPlusTruncatedPercentOf(int whole) => Offset + (int)(Percent * whole / 100f);

    /// <summary>Hurts the carrier with an amount below 0, or heals him, in the name of the sender.</summary>
    public void ChangeHp(int amount) => effect.ChangeHp(unit, amount, SBuffType.Nothing);
}
