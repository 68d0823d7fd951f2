namespace GameHost;

/// <summary>What one attribute effect does, when it is applied and when it is undone.</summary>
/// <param name="CarriesOver">It is not undone when another takes its place: that one overwrites it, or builds on it.</param>
internal sealed record EffectRule(SAttribute Id, Action<EffectChange> Run, bool CarriesOver = false);

/// <summary>The rules of all attribute effects. An id without one is only a mark: it is carried, counted and observed.</summary>
internal static class EffectRules
{
    private static readonly EffectRule?[] ById = Index(
    [
        .. StatEffects.Rules, .. ControlEffects.Rules, .. DamageEffects.Rules, .. CritEffects.Rules,
        .. DefenceEffects.Rules, .. MotionEffects.Rules, .. SkillEffects.Rules, .. MarkEffects.Rules,
    ]);

    public static bool Has(SAttribute id) => Of(id) is not null;

    public static void Run(EffectChange change, bool isReplaced)
    {
        if (Of(change.Effect._attributeid) is { } rule && !(isReplaced && rule.CarriesOver))
            rule.Run(change);
    }

    private static EffectRule? Of(SAttribute id) => (uint)id < ById.Length ? ById[(int)id] : null;

    private static EffectRule?[] Index(EffectRule[] rules)
    {
        var byId = rules.ToDictionary(rule => (int)rule.Id);
        return [.. Enumerable.Range(0, byId.Keys.Max() + 1).Select(id => byId.GetValueOrDefault(id))];
    }
}
