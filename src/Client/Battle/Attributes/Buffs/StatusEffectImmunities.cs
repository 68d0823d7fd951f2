using System.Globalization;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>
/// Classes of effects that do not apply to a unit. They are granted and revoked by codes such as "1003002&amp;3002001":
/// <see cref="SBuffType"/> in millions, <see cref="SBuffLev"/> in thousands, and <see cref="SBuffSbuffCategory"/>. The three kinds of
/// grants are independent: when one ends, the others remain in force.
/// </summary>
internal sealed class StatusEffectImmunities
{
    private const int TypeFactor = 1_000_000;
    private const int LevelFactor = 1_000;
    private const int Categories = 100;

    private readonly List<BattleImmuneBuf> active = [];

    private enum ImmunityLifetimeKind
    {
        Timed,
        UntilRevoked,
        Innate,
    }

    /// <summary>Grants immunities for a limited time. Each call has its own timer.</summary>
    public void Grant(string? codes, float seconds) => Set(codes, isGranted: true, ImmunityLifetimeKind.Timed, seconds);

    public void GrantPermanent(string? codes) => Set(codes, isGranted: true, ImmunityLifetimeKind.UntilRevoked);

    /// <summary>Grants the immunities of a unit type, which cannot be revoked.</summary>
    public void GrantInnate(string codes) => Set(codes, isGranted: true, ImmunityLifetimeKind.Innate);

    public void Revoke(string? codes) => Set(codes, isGranted: false, ImmunityLifetimeKind.UntilRevoked);

    public void Clear() => active.Clear();

    /// <summary>Whether an immunity blocks the effect: it blocks weaker effects, and suppressing effects of any strength.</summary>
    public bool Blocks(StatusEffect effect)
    {
        if (active.Count == 0)
            return false;
        var key = KeyOf((int)effect._sbuffType, (int)effect._sbuffCategory);
        foreach (var immunity in active)
        {
            if (immunity._key == key && (effect._sbuffType == SBuffType.SBuffType_Suppress || effect._sbuffLev < immunity._sbuffLev))
                return true;
        }
        return false;
    }

    public void Step()
    {
        for (var i = active.Count - 1; i >= 0; i--)
        {
            ref var immunity = ref CollectionsMarshal.AsSpan(active)[i];
            immunity._curTime += Time.FixedStep;
            if (immunity.Term == ImmunityLifetimeKind.Timed && immunity._curTime >= immunity._sustainTime)
                active.RemoveAt(i);
        }
    }

    /// <summary>Joins the digits of the type and the category.</summary>
    private static int KeyOf(int type, int category) => type * (category < 10 ? 10 : 100) + category;

    /// <summary>
    /// Grants or revokes the immunities of all codes. Stops at the first that is not a number, such as the "null" in the tables.
    /// </summary>
    private void Set(string? codes, bool isGranted, ImmunityLifetimeKind kind, float seconds = 0f)
    {
        var text = codes.AsSpan();
        foreach (var part in text.Split('&'))
        {
            if (!int.TryParse(text[part], NumberStyles.Integer, CultureInfo.InvariantCulture, out var code))
                return;
            if (code <= TypeFactor)
                continue;
            var key = KeyOf(code / TypeFactor, code % Categories);
            if (kind != ImmunityLifetimeKind.Timed)
                Remove(key, kind);
            if (isGranted)
                active.Add(new BattleImmuneBuf(kind, key, code % TypeFactor / LevelFactor, seconds));
        }
    }

    private void Remove(int key, ImmunityLifetimeKind kind)
    {
        for (var i = active.Count - 1; i >= 0; i--)
        {
            if (active[i]._key == key && active[i].Term == kind)
                active.RemoveAt(i);
        }
    }

    private record struct BattleImmuneBuf(ImmunityLifetimeKind Term, int _key, int _sbuffLev, float _sustainTime, float _curTime = 0f);
}
