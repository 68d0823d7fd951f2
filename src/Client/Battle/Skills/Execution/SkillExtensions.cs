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

    extension(BattleSkillInfo entry)
    {
        public bool IsForOneTarget => (ScopeType)entry.Scope is ScopeType.Single or ScopeType.MultipleSingle;
    }

    /// <summary>Returns the list as a span, empty for null, to iterate without allocating. The list must not change meanwhile.</summary>
    public static ReadOnlySpan<T> AsSpanOrEmpty<T>(this List<T>? list) => CollectionsMarshal.AsSpan(list);

    /// <summary>Whether the soldier exists in the scene and is not dead.</summary>
    public static bool IsAlive([NotNullWhen(true)] this CUnit? unit) => unit.Exists() && !unit.UnitIsDead();

    /// <summary>
    /// Whether the text names a resource. False for null, for an empty name, and for "null", which the tables write for a missing effect,
    /// sound or clip.
    /// </summary>
    public static bool IsResourceName([NotNullWhen(true)] this string? name) => name is not (null or "" or "null");
}
