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
    private const int TypePlace = 1_000_000;
    private const int LevelPlace = 1_000;
    private const int Categories = 100;

    private readonly List<BattleImmuneBuf> held = [];

    private enum Term
    {
        Timed,
        UntilTaken,
        Inborn,
    }

    /// <summary>Each lasts its own time.</summary>
    public void Grant(string? codes, float seconds) => Set(codes, isGranted: true, Term.Timed, seconds);

    public void GrantUntilTaken(string? codes) => Set(codes, isGranted: true, Term.UntilTaken);

    /// <summary>What his kind is immune to, which nothing takes from him.</summary>
    public void GrantInborn(string codes) => Set(codes, isGranted: true, Term.Inborn);

    public void Take(string? codes) => Set(codes, isGranted: false, Term.UntilTaken);

    public void Clear() => held.Clear();

    /// <summary>Only weaker effects are blocked, but a suppression of any strength.</summary>
    public bool Blocks(EffectRecord effect)
    {
        if (held.Count == 0)
            return false;
        var key = KeyOf((int)effect._sbuffType, (int)effect._sbuffCategory);
        foreach (var immunity in held)
        {
            if (immunity._key == key && (effect._sbuffType == SBuffType.SBuffType_Suppress || effect._sbuffLev < immunity._sbuffLev))
                return true;
        }
        return false;
    }

    public void Step()
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            ref var immunity = ref CollectionsMarshal.AsSpan(held)[i];
            immunity._curTime += Time.FixedStep;
            if (immunity.Term == Term.Timed && immunity._curTime >= immunity._sustainTime)
                held.RemoveAt(i);
        }
    }

    /// <summary>The digits of the type, and then those of the category.</summary>
    private static int KeyOf(int type, int category) => type * (category < 10 ? 10 : 100) + category;

    /// <summary>Stops at the first code that is no number, such as the "null" of the tables.</summary>
    private void Set(string? codes, bool isGranted, Term term, float seconds = 0f)
    {
        var text = codes.AsSpan();
        foreach (var part in text.Split('&'))
        {
            if (!int.TryParse(text[part], NumberStyles.Integer, CultureInfo.InvariantCulture, out var code))
                return;
            if (code <= TypePlace)
                continue;
            var key = KeyOf(code / TypePlace, code % Categories);
            if (term != Term.Timed)
                Drop(key, term);
            if (isGranted)
                held.Add(new BattleImmuneBuf(term, key, code % TypePlace / LevelPlace, seconds));
        }
    }

    private void Drop(int key, Term term)
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            if (held[i]._key == key && held[i].Term == term)
                held.RemoveAt(i);
        }
    }

    private record struct BattleImmuneBuf(Term Term, int _key, int _sbuffLev, float _sustainTime, float _curTime = 0f);
}
