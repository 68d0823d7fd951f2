using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

internal static class SkillExtensions
{
    extension(BattleSequenceSkillInfo skill)
    {
        /// <summary>Its effect units, in the order in which they are delivered.</summary>
        public ReadOnlySpan<BattleSkillInfo> Entries => skill._battleSkillInfoVec.AsSpanOrEmpty();
    }

    extension(BattleSkillInfo entry)
    {
        public bool IsForOneTarget => (ScopeType)entry.Scope is ScopeType.Single or ScopeType.MultipleSingle;
    }

    /// <summary>Walks a list of a skill's record, which may be missing, without allocating. The list must not change meanwhile.</summary>
    public static ReadOnlySpan<T> AsSpanOrEmpty<T>(this List<T>? list) => CollectionsMarshal.AsSpan(list);

    /// <summary>He is still in the scene and not dead.</summary>
    public static bool IsAlive([NotNullWhen(true)] this CUnit? unit) => unit.Exists() && !unit.UnitIsDead();

    /// <summary>The tables write "null" where a skill has no effect, sound or clip.</summary>
    public static bool IsResourceName([NotNullWhen(true)] this string? name) => name is not (null or "" or "null");
}
