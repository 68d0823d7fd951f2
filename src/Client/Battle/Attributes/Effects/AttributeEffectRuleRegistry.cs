namespace GameHost;

/// <summary>Defines what an attribute effect does when it is applied and when it is undone.</summary>
/// <param name="SkipsUndoWhenReplaced">Whether the effect is not undone when another replaces it,
/// because that one overwrites or extends it.</param>
/// <param name="IsExclusive">Whether only one such effect works at a time. When it ends, the most recent remaining one is applied.</param>
/// <param name="States">States of the carrier while the effect lasts. They are set and removed without the rule's help.</param>
internal sealed record AttributeEffectRule(
    SAttribute Id, Action<AttributeEffectEvent> Run, bool SkipsUndoWhenReplaced = false, bool IsExclusive = false,
    SoldierStateFlags States = SoldierStateFlags.None);

/// <summary>The rules of all attribute effects. An id without a rule is only a marker: it is stored, counted and observed.</summary>
internal static class AttributeEffectRuleRegistry
{
    private static readonly AttributeEffectRule?[] ById = Index(
    [
        .. StatEffectRules.Rules, .. CrowdControlEffectRules.Rules, .. InstantHealthEffectRules.Rules, .. CriticalDamageDealingRules.Rules,
        .. IncomingHitEffectRules.Rules, .. DisplacementEffectRules.Rules, .. SkillChangingEffectRules.Rules, .. MarkerEffectRules.Rules,
    ]);

    public static bool Has(SAttribute id) => For(id) is not null;

    /// <summary>Returns the states, such as stunned, that an effect of this type causes while it lasts.</summary>
    public static SoldierStateFlags StatesOf(SAttribute id) => For(id)?.States ?? SoldierStateFlags.None;

    public static void Run(AttributeEffectEvent context)
    {
        if (For(context.Effect._attributeid) is not { } rule
            || (rule.SkipsUndoWhenReplaced && context.LifecycleEvent == AttributeEffectLifecycleEvent.Replaced))
            return;
        if (rule.States != SoldierStateFlags.None && context.IsOn)
            context.Unit.AddEffectStates(rule.States, isPermanent: !context.Effect.IsLasting);
        else if (rule.States != SoldierStateFlags.None)
            context.Unit.KeepEffectStates(context.Buffs.StatesFromEffects());
        var successor = rule.IsExclusive && context.LifecycleEvent == AttributeEffectLifecycleEvent.Over
            ? context.Buffs.FindSuccessor(context.Effect)
            : null;
        rule.Run(successor is null ? context : new AttributeEffectEvent(context.Unit, successor, AttributeEffectLifecycleEvent.Applied));
    }

    private static AttributeEffectRule? For(SAttribute id) => (uint)id < ById.Length ? ById[(int)id] : null;

    private static AttributeEffectRule?[] Index(AttributeEffectRule[] rules)
    {
        var byId = rules.ToDictionary(rule => (int)rule.Id);
        return [.. Enumerable.Range(0, byId.Keys.Max() + 1).Select(id => byId.GetValueOrDefault(id))];
    }
}
