using System.Numerics;
using Engine;

namespace Bench;

/// <summary>What finding one's way over the battlefield costs.</summary>
internal static class GroundSuite
{
    public static void Run() => LookAhead();

    /// <summary>2,000 soldiers' looks ahead, past two armies of 360 in the first step after all have moved.</summary>
    private static void LookAhead()
    {
        using var game = new Game();
        for (var i = 0; i < 720; i++)
        {
            var place = new Vector3(i % 60 * 2f, 0f, i / 60 * 2f + (i < 360 ? 0f : 60f));
            new SceneObject("soldier") { Position = place, Layer = i < 360 ? 17 : 18 }.Add<CapsuleCollider>();
        }
        Measure.Milliseconds("rays_ms", () =>
        {
            game.RunSteps(1);
            for (var i = 0; i < 2000; i++)
            {
                var from = new Vector3(i % 120, 0f, i * 7 % 100);
                var towards = new Vector3(MathF.Sin(i), 0f, MathF.Cos(i));
                game.Physics.CastOnGround(from, from + towards * (i % 10 == 0 ? 40f : 8f), 1 << 17, out _);
            }
        }, runs: 200);
    }
}
