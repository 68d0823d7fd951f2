namespace GameHost;

/// <summary>What one attribute effect does, when it is applied and when it is undone.</summary>
/// <param name="CarriesOver">It is not undone when another takes its place: that one overwrites it, or builds on it.</param>
/// <param name="PassesOn">Its carrier has only one such thing at a time: at its end the last that is left takes hold again.</param>
/// <param name="Brings">The states that its carrier is in while it lasts. The rule has nothing to do for them.</param>
internal sealed record EffectRule(
    SAttribute Id, Action<EffectContext> Run, bool CarriesOver = false, bool PassesOn = false, SoldierStates Brings = SoldierStates.None);

/// <summary>The rules of all attribute effects. An id without one is only a mark: it is carried, counted and observed.</summary>
internal static class EffectRules
{
    private static readonly EffectRule?[] ById = Index(
    [
        .. StatEffects.Rules, .. ControlEffects.Rules, .. DamageEffects.Rules, .. CritEffects.Rules,
        .. DefenceEffects.Rules, .. MotionEffects.Rules, .. SkillEffects.Rules, .. MarkEffects.Rules,
    ]);

    public static bool Has(SAttribute id) => For(id) is not null;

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
