using System.Numerics;
using System.Text.Json;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// How well the camera shows the battles of the campaign, fought on Auto, in windows of three shapes. Every second it is counted how many
/// of the living are inside the largest part of the window that no control covers, and how much of that part's width or height, whichever
/// is more, the crowd takes without its outermost soldiers. The moments for which the camera comes closer do not count.
/// </summary>
internal static class ViewSuite
{
    public const string Name = "view";

    private const int Seed = 1;

    private static readonly string[] Floors = ["1", "2", "3"];

    /// <summary>The fraction of the soldiers that is left out on each side of the crowd.</summary>
    private const float Outermost = 0.01f;

    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (720, 1280)];

    /// <param name="words">The width and height of a window, for the battles in that one alone, a line each.</param>
    public static void Run(params string[] words)
    {
        if (words is [var width, var height])
            Watch(int.Parse(width), int.Parse(height));
        else
            Compare();
    }

    private static void Compare()
    {
        // Builds the content, once for all.
        new InstalledGame(isUpdating: false).Dispose();
        List<(string Window, Sample Sample)> samples = [];
        Workers.Run(Windows.Select(window => (string[])[Name, $"{window.Width}", $"{window.Height}"]), line =>
        {
            if (JsonSerializer.Deserialize<Battle>(line) is { } battle)
                samples.AddRange(battle.Samples.Select(sample => (battle.Window, sample)));
        });
        var windows = samples.GroupBy(one => one.Window, one => one.Sample).ToList();
        Measure.Print("in_view_percent", windows.Min(InView), "percent");
        Measure.Print("filled_percent", windows.Min(Filled), "percent");
    }

    private static double InView(IEnumerable<Sample> samples) =>
        100.0 * samples.Sum(sample => sample.Seen) / samples.Sum(sample => sample.Soldiers);

    private static double Filled(IEnumerable<Sample> samples)
    {
        var filled = samples.Select(sample => 100.0 * sample.Filled).Order().ToArray();
        return filled[filled.Length / 2];
    }

    private static void Watch(int width, int height)
    {
        Log.Enabled = false;
        (Screen.Width, Screen.Height) = (width, height);
        var (samples, next) = (new List<Sample>(), 0f);
        using var traveller = new Traveller(Seed)
        {
            Watch = battle =>
            {
                if (!battle.Logic.IsFighting || Time.Now < next || Camera.Main!.Owner.Get<FieldCamera>()!.IsCloseUp)
                    return;
                next = Time.Now + 1f;
                samples.Add(Look(battle));
            },
        };
        new Itinerary(traveller, Habit.All[0], Floors.Contains, fight =>
        {
            Console.WriteLine(JsonSerializer.Serialize(new Battle($"{width} × {height}", fight.Name, [.. samples])));
            samples.Clear();
        }).Travel();
    }

    private static Sample Look(TestBattle battle)
    {
        var (low, high) = Camera.Main!.Owner.Get<FieldCamera>()!.ClearArea;
        var view = new ScreenView(Camera.Main);
        var living = battle.Soldiers(Camp.Self).Concat(battle.Soldiers(Camp.Enemy)).Where(soldier => !soldier.UnitIsDead() && soldier.Activate())
            .Select(soldier => (Feet: At(soldier.Position), Head: At(soldier.Position + new Vector3(0f, soldier.m_height, 0f)))).ToArray();
        var seen = living.Count(soldier => IsInside(soldier.Feet) && IsInside(soldier.Head));
        var filled = Vector2.Min(new Vector2(Extent(feet => feet.X), Extent(feet => feet.Y)) / (high - low), Vector2.One);
        return new Sample(living.Length, seen, MathF.Max(filled.X, filled.Y));

        Vector2 At(Vector3 point)
        {
            var pixel = view.ToScreen(point);
            return new Vector2(pixel.X, Screen.Height - pixel.Y);
        }

        bool IsInside(Vector2 point) => Vector2.Clamp(point, low, high) == point;

        float Extent(Func<Vector2, float> along)
        {
            var sorted = living.Select(soldier => along(soldier.Feet)).Order().ToArray();
            var left = (int)(sorted.Length * Outermost);
            return sorted[^(left + 1)] - sorted[left];
        }
    }

    /// <param name="Filled">The fraction of the clear part's width or height.</param>
    private sealed record Sample(int Soldiers, int Seen, float Filled);

    private sealed record Battle(string Window, string Name, Sample[] Samples);
}
