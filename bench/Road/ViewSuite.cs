using System.Globalization;
using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// How well the camera frames the battles of the campaign, fought on Auto, in windows of three shapes. Once a second it takes the largest
/// area of the window that no control covers, and measures how many of the living soldiers are displayed inside, and how much of its width
/// or height, whichever is more, they fill without the outermost of them. Close-ups are excluded.
/// </summary>
internal static class ViewSuite
{
    public const string Name = "view";

    private const string InView = "in_view_percent", Filled = "filled_percent";
    private const int Seed = 1;

    /// <summary>Fraction of the soldiers that is ignored at each edge of the crowd when its size is measured.</summary>
    private const float IgnoredFraction = 0.01f;

    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (720, 1280)];
    private static readonly string[] Floors = ["1", "2", "3"];

    /// <param name="words">The width and height of a window, for the figures of each battle in it;
    /// without them, the lowest figures of all windows.</param>
    public static void Run(params string[] words)
    {
        if (words is [var width, var height])
            Watch(int.Parse(width), int.Parse(height));
        else
            FindLowest();
    }

    private static void FindLowest()
    {
        // Builds the content, which the workers cannot do in parallel.
        new InstalledGame(isUpdating: false).Dispose();
        var lowest = new Dictionary<string, double> { [InView] = 100, [Filled] = 100 };
        WorkerProcesses.Run(Windows.Select(window => (string[])[Name, $"{window.Width}", $"{window.Height}"]), line =>
        {
            if (line.Split(' ') is [InView or Filled, var value, _] words)
                lowest[words[0]] = Math.Min(lowest[words[0]], double.Parse(value, CultureInfo.InvariantCulture));
        });
        foreach (var (figure, value) in lowest)
            Measure.Print(figure, value, "percent");
    }

    private static void Watch(int width, int height)
    {
        Log.Enabled = false;
        (Screen.Width, Screen.Height) = (width, height);
        var all = new List<Sample>();
        var ofBattle = new List<Sample>();
        var next = 0f;
        using var simulatedPlayer = new SimulatedPlayer(Seed)
        {
            WeaponSet = PlayerProfile.All[0].WeaponSets[0],
            Watch = battle =>
            {
                var camera = Camera.Main!.Owner.Get<FieldCamera>()!;
                if (!battle.Logic.IsFighting || Time.Now < next || camera.IsCloseUp)
                    return;
                next = Time.Now + 1f;
                Game.Current.Drawing += SampleOnce;

                // Only while a frame is drawn are the soldiers where the player sees them.
                void SampleOnce()
                {
                    Game.Current.Drawing -= SampleOnce;
                    ofBattle.Add(TakeSample(battle, camera.ClearArea));
                }
            },
        };
        new GameRoute(simulatedPlayer, PlayerProfile.All[0], Floors.Contains, fightResult =>
        {
            Console.WriteLine($"{fightResult.Name,-27}{PercentInView(ofBattle),5:0} in view{PercentFilled(ofBattle),5:0} filled");
            all.AddRange(ofBattle);
            ofBattle.Clear();
        }).PlayThrough();
        Measure.Print(InView, PercentInView(all), "percent");
        Measure.Print(Filled, PercentFilled(all), "percent");
    }

    private static double PercentInView(List<Sample> samples) =>
        100.0 * samples.Sum(sample => sample.InView) / samples.Sum(sample => sample.Living);

    private static double PercentFilled(List<Sample> samples) =>
        100.0 * samples.Select(sample => sample.Filled).Order().ElementAtOrDefault(samples.Count / 2);

    private static Sample TakeSample(TestBattle battle, ScreenRect rect)
    {
        var projection = new ScreenProjection(Camera.Main!);
        var living = battle.Soldiers(Camp.Self).Concat(battle.Soldiers(Camp.Enemy))
            .Where(soldier => !soldier.UnitIsDead() && soldier.Activate())
            .Select(soldier => (Feet: Find(soldier.Position), Head: Find(soldier.Position + soldier.m_height * Vector3.UnitY))).ToArray();
        var inView = living.Count(soldier => IsInside(soldier.Feet) && IsInside(soldier.Head));
        return new Sample(living.Length, inView, MathF.Max(Fill(feet => feet.X) / rect.Size.X, Fill(feet => feet.Y) / rect.Size.Y));

        Vector2 Find(Vector3 point) => projection.ToScreen(point) is var pixel ? new Vector2(pixel.X, Screen.Height - pixel.Y) : default;

        bool IsInside(Vector2 point) => Vector2.Clamp(point, rect.Low, rect.High) == point;

        float Fill(Func<Vector2, float> along)
        {
            var sorted = living.Select(soldier => along(soldier.Feet)).Order().ToArray();
            var left = (int)(sorted.Length * IgnoredFraction);
            return sorted[^(left + 1)] - sorted[left];
        }
    }

    /// <param name="Filled">Fraction of the clear area's width or height that the soldiers fill.</param>
    private readonly record struct Sample(int Living, int InView, float Filled);
}
