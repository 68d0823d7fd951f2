using System.Globalization;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>
/// The classes of effects that do not land on a soldier. They are given and taken by codes such as "1003002&amp;3002001":
/// the <see cref="SBuffType"/> in millions, the <see cref="SBuffLev"/> in thousands, and the <see cref="SBuffSbuffCategory"/>.
/// He is immune as long as anything makes him so: none of the three kinds of grants ends another.
/// </summary>
internal sealed class Immunities
{
    private const int TypeFactor = 1_000_000;
    private const int LevelFactor = 1_000;
    private const int Categories = 100;

    private readonly List<BattleImmuneBuf> active = [];

    private enum ImmunityLifetime
    {
        Timed,
        UntilRevoked,
        Innate,
    }

    /// <summary>Each lasts its own time.</summary>
    public void Grant(string? codes, float seconds) => Set(codes, isGranted: true, ImmunityLifetime.Timed, seconds);

    public void GrantPermanent(string? codes) => Set(codes, isGranted: true, ImmunityLifetime.UntilRevoked);

    /// <summary>What his kind is immune to, which nothing takes from him.</summary>
    public void GrantInnate(string codes) => Set(codes, isGranted: true, ImmunityLifetime.Innate);

    public void Revoke(string? codes) => Set(codes, isGranted: false, ImmunityLifetime.UntilRevoked);

    public void Clear() => active.Clear();

    /// <summary>Only weaker effects are blocked, but a suppression of any strength.</summary>
    public bool Blocks(EffectRecord effect)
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
            if (immunity.Term == ImmunityLifetime.Timed && immunity._curTime >= immunity._sustainTime)
                active.RemoveAt(i);
        }
    }

    /// <summary>The digits of the type, and then those of the category.</summary>
    private static int KeyOf(int type, int category) => type * (category < 10 ? 10 : 100) + category;

    /// <summary>Stops at the first code that is no number, such as the "null" of the tables.</summary>
    private void Set(string? codes, bool isGranted, ImmunityLifetime immunityLifetime, float seconds = 0f)
    {
        var text = codes.AsSpan();
        foreach (var part in text.Split('&'))
        {
            if (!int.TryParse(text[part], NumberStyles.Integer, CultureInfo.InvariantCulture, out var code))
                return;
            if (code <= TypeFactor)
                continue;
            var key = KeyOf(code / TypeFactor, code % Categories);
            if (immunityLifetime != ImmunityLifetime.Timed)
                Remove(key, immunityLifetime);
            if (isGranted)
                active.Add(new BattleImmuneBuf(immunityLifetime, key, code % TypeFactor / LevelFactor, seconds));
        }
    }

    private void Remove(int key, ImmunityLifetime immunityLifetime)
    {
        for (var i = active.Count - 1; i >= 0; i--)
        {
            if (active[i]._key == key && active[i].Term == immunityLifetime)
                active.RemoveAt(i);
        }
    }

    private record struct BattleImmuneBuf(ImmunityLifetime Term, int _key, int _sbuffLev, float _sustainTime, float _curTime = 0f);
}
