namespace GameHost;

/// <summary>Defines what an attribute effect does when it is applied and when it is undone.</summary>
/// <param name="CarriesOver">Whether the effect is not undone when another replaces it, because that one overwrites or extends it.</param>
/// <param name="PassesOn">Whether only one such effect works at a time. When it ends, the most recent remaining one is applied.</param>
/// <param name="Brings">States of the carrier while the effect lasts. They are set and removed without the rule's help.</param>
internal sealed record EffectRule(
    SAttribute Id, Action<EffectContext> Run, bool CarriesOver = false, bool PassesOn = false, SoldierStates Brings = SoldierStates.None);

/// <summary>The rules of all attribute effects. An id without a rule is only a marker: it is stored, counted and observed.</summary>
internal static class EffectRules
{
    private static readonly EffectRule?[] ById = Index(
    [
        .. StatEffects.Rules, .. ControlEffects.Rules, .. DamageEffects.Rules, .. CritEffects.Rules,
        .. DefenceEffects.Rules, .. MotionEffects.Rules, .. SkillEffects.Rules, .. MarkEffects.Rules,
    ]);

    public static bool Has(SAttribute id) => For(id) is not null;

    /// <summary>States that an effect causes while it lasts.</summary>
    public static SoldierStates StatesOf(SAttribute id) => For(id)?.Brings ?? SoldierStates.None;

    public static void Run(EffectContext context)
    {
        if (For(context.Effect._attributeid) is not { } rule || (rule.CarriesOver && context.Event == EffectEvent.Replaced))
            return;
        if (rule.Brings != SoldierStates.None && context.IsOn)
            context.Unit.AddEffectStates(rule.Brings, isForGood: !context.Effect.IsLasting);
        else if (rule.Brings != SoldierStates.None)
            context.Unit.SetEffectStates(context.Buffs.StatesFromEffects());
        var heir = rule.PassesOn && context.Event == EffectEvent.Over ? context.Buffs.FindSuccessor(context.Effect) : null;
        rule.Run(heir is null ? context : new EffectContext(context.Unit, heir, EffectEvent.Applied));
    }

    private static EffectRule? For(SAttribute id) => (uint)id < ById.Length ? ById[(int)id] : null;

    private static EffectRule?[] Index(EffectRule[] rules)
    {
        var byId = rules.ToDictionary(rule => (int)rule.Id);
        return [.. Enumerable.Range(0, byId.Keys.Max() + 1).Select(id => byId.GetValueOrDefault(id))];
    }
}
