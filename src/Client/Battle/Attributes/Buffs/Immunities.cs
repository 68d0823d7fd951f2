using System.Globalization;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>
/// The classes of effects that do not land on a soldier. They are given and taken by codes such as "1003002&amp;3002001":
/// the <see cref="SBuffType"/> in millions, the <see cref="SBuffLev"/> in thousands, and the <see cref="SBuffSbuffCategory"/>.
/// </summary>
internal sealed class Immunities
{
    private const int TypePlace = 1_000_000;
    private const int LevelPlace = 1_000;
    private const int Categories = 100;

    private readonly List<BattleImmuneBuf> held = [];

    /// <summary>Takes the place of an immunity to the same type and category. Without seconds it lasts until it is taken.</summary>
    public void Grant(string? codes, float? seconds) => Set(codes, isGranted: true, seconds);

    public void Take(string? codes) => Set(codes, isGranted: false, null);

    public void Clear() => held.Clear();

    /// <summary>Only weaker effects are blocked, but a suppression of any strength.</summary>
    public bool Blocks(EffectRecord effect)
    {
        var index = held.Count == 0 ? -1 : IndexOf(KeyOf((int)effect._sbuffType, (int)effect._sbuffCategory));
        return index >= 0 && (effect._sbuffType == SBuffType.SBuffType_Suppress || effect._sbuffLev < held[index]._sbuffLev);
    }

    public void Step()
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            ref var immunity = ref CollectionsMarshal.AsSpan(held)[i];
            immunity._curTime += Time.FixedStep;
            if (immunity._curTime >= immunity._sustainTime)
                held.RemoveAt(i);
        }
    }

    /// <summary>The digits of the type, and then those of the category.</summary>
    private static int KeyOf(int type, int category) => type * (category < 10 ? 10 : 100) + category;

    /// <summary>Stops at the first code that is no number, such as the "null" of the tables.</summary>
    private void Set(string? codes, bool isGranted, float? seconds)
    {
        var text = codes.AsSpan();
        foreach (var part in text.Split('&'))
        {
            if (!int.TryParse(text[part], NumberStyles.Integer, CultureInfo.InvariantCulture, out var code))
                return;
            if (code <= TypePlace)
                continue;
            var key = KeyOf(code / TypePlace, code % Categories);
            if (IndexOf(key) is >= 0 and var index)
                held.RemoveAt(index);
            if (isGranted)
                held.Add(new BattleImmuneBuf(key, code % TypePlace / LevelPlace, seconds ?? float.PositiveInfinity));
        }
    }

    private int IndexOf(int key)
    {
        for (var i = 0; i < held.Count; i++)
        {
            if (held[i]._key == key)
                return i;
        }
        return -1;
    }

    private record struct BattleImmuneBuf(int _key, int _sbuffLev, float _sustainTime, float _curTime = 0f);
}
