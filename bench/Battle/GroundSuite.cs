using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Cost of ray casts, path-finding and crowd movement on a battlefield.</summary>
internal static class GroundSuite
{
    public static void Run()
    {
        MeasureObstacleRays();
        MeasurePaths();
    }

    /// <summary>Ray casts of 2,000 soldiers past two armies of 360, in the first step after all have moved.</summary>
    private static void MeasureObstacleRays()
    {
        using var game = new Game();
        for (var i = 0; i < 720; i++)
        {
            var position = new Vector3(i % 60 * 2f, 0f, i / 60 * 2f + (i < 360 ? 0f : 60f));
            new SceneObject("soldier") { Position = position, Layer = i < 360 ? 17 : 18 }.Add<CapsuleCollider>();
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
        }, runs: 2000);
    }

    /// <summary>
    /// Measures a path from corner to corner of a field with 200 obstacles, the carving of an obstacle, a step of a crowd, and the build of
    /// a floor.
    /// </summary>
    private static void MeasurePaths()
    {
        using var game = new Game();
        var ground = new TerrainData(2, new Vector3(250f, 1f, 250f), new float[4]);
        var corner = new Vector3(-125f, 0f, -125f);
        for (var i = 0; i < 200; i++)
        {
            var position = new Vector3(game.Random.Range(-115f, 115f), 0f, game.Random.Range(-115f, 115f));
            new SceneObject("rock") { Position = position }.Add(new NavObstacle { Radius = game.Random.Range(1f, 5f) });
        }
        game.Navigation.Build([NavMeshSource.Create(ground, corner)], Vector3.Zero, new Vector3(250f, 20f, 250f));
        var corners = new List<Vector3>();
        Measure.Milliseconds("path_ms", () => game.Navigation.FindPath(-corner * 0.95f, corner * 0.95f, -1, corners), runs: 5000);

        var rock = new SceneObject("fallen rock").Add(new NavObstacle { Radius = 3f });
        Measure.Milliseconds("carve_ms", () => rock.Enabled = !rock.Enabled, runs: 2000);

        for (var i = 0; i < 720; i++)
            new SceneObject("soldier") { Position = new Vector3(i % 60 * 0.9f, 0f, i / 60 * 0.9f) }.Add<NavAgent>();
        Measure.Milliseconds("crowd_step_ms", () => game.RunSteps(1), runs: 2000);

        var stage = NavMeshSource.Create(new TerrainData(2, new Vector3(1000f, 1f, 1000f), new float[4]), corner * 4f);
        Measure.Milliseconds("stage_ground_ms", () => game.Navigation.Build([stage], Vector3.Zero, new Vector3(1000f)), runs: 3);
    }
}
