using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

internal static class SkillExtensions
{
    extension(BattleSequenceSkillInfo skill)
    {
        /// <summary>The skill's effect units, in the order of their delivery.</summary>
        public ReadOnlySpan<BattleSkillInfo> Entries => skill._battleSkillInfoVec.AsSpanOrEmpty();
    }

    extension(BattleSkillInfo effect)
    {
        public bool IsForOneTarget => (ScopeType)effect.Scope is ScopeType.Single or ScopeType.MultipleSingle;
    }

    /// <summary>
    /// Returns the items of a list as a span, which can be iterated without allocating memory. Empty for null. Do not add or remove items
    /// while the span is in use.
    /// </summary>
    public static ReadOnlySpan<T> AsSpanOrEmpty<T>(this List<T>? list) => CollectionsMarshal.AsSpan(list);

    /// <summary>Whether the soldier exists in the scene and is not dead. False for null.</summary>
    public static bool IsAlive([NotNullWhen(true)] this CUnit? unit) => unit.Exists() && !unit.UnitIsDead();

    /// <summary>
    /// Whether a text from the skill tables names a resource, such as an effect, sound or clip. False for null, for an empty text, and for
    /// the text "null", which means none.
    /// </summary>
    public static bool IsResourceName([NotNullWhen(true)] this string? name) => name is not (null or "" or "null");
}
