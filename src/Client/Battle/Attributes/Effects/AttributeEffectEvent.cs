namespace GameHost;

/// <summary>Why an attribute effect is applied or undone. The first three values apply it, the others undo it.</summary>
internal enum AttributeEffectLifecycleEvent
{
    Applied,
    AppliedAsReplacement, // replaces another effect
    AppliedOnce,
    Over,
    Replaced,
    EndedWithAll,
}

/// <summary>An event of an attribute effect, with all that its <see cref="AttributeEffectRule"/> needs.</summary>
internal readonly struct AttributeEffectEvent(CUnit unit, BattleFightInfo_Attribute effect, AttributeEffectLifecycleEvent lifecycleEvent)
{
    public CUnit Unit => unit;

    public BattleFightInfo_Attribute Effect => effect;

    public SattributeData Entry => effect.Definition;

    public AttributeEffectLifecycleEvent LifecycleEvent => lifecycleEvent;

    public bool IsUndo => lifecycleEvent >= AttributeEffectLifecycleEvent.Over;

    public bool IsOn => !IsUndo;

    public int Sign => IsUndo ? -1 : 1;

    /// <summary>
    /// The effect's percentage. Negated when the effect is undone, so that a rule reverts its change by the same calculation.
    /// </summary>
    public float Percent => Sign * effect._percent;

    public float Percent2 => Sign * effect._percent2;

    public int Offset => Sign * effect._offset;

    public AttributeManager Attributes => unit.Attributes;

    public BufferManager Buffs => unit.GetBufferManager();

    /// <summary>
    /// The unit that sent the effect. Null if it is no longer on the battlefield, or if a commander or trap sent the effect.
    /// </summary>
    public CUnit? Sender => effect.Sender.FindUnit(unit.BFLogic);

    /// <summary>
    /// The same event as if the effect were being applied, so that its values are not negated. For rules that repeat their action when the
    /// effect is undone, instead of reverting it.
    /// </summary>
    public AttributeEffectEvent AsApplied => new(unit, effect, AttributeEffectLifecycleEvent.Applied);

    /// <summary>Amount that depends on the sender: the effect's percentage of the sender's attack, plus the effect's offset.</summary>
    public int FromSenderAttack => Part(effect.SenderAttack, Percent) + Offset;

    /// <summary>Returns a percentage of an attack value. Truncates to an integer twice: before and after the division by 100.</summary>
    public static int Part(int attack, float percent) => (int)((int)(attack * percent) / 100f);

    /// <summary>Returns the effect's offset plus its percentage of <paramref name="whole"/>. The sum is truncated to an integer.</summary>
    public int OffsetPlusPercentOf(int whole) => (int)(Offset + Percent * whole / 100f);

    /// <summary>
    /// Returns the effect's offset plus its percentage of <paramref name="whole"/>. Only the percentage is truncated to an integer, before
    /// the addition.
    /// </summary>
    public int OffsetPlusTruncatedPercentOf(int whole) => Offset + (int)(Percent * whole / 100f);

    /// <summary>Damages (negative amount) or heals the unit that has the effect, on behalf of the effect's sender.</summary>
    public void ChangeHp(int amount) => effect.ChangeHp(unit, amount, SBuffType.Nothing);
}
