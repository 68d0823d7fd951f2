/*
 * Builds the scenery from noise and fixed seeds, so it comes out the same on each run. HeightAt
 * and PathAt are the shared ground rules: the tiles take their shape and colour from them, and
 * whatever is scattered asks them where to stand and what to keep clear of. The middle, where
 * armies fight, stays at height 0, while the hills rise around it. Build needs a current game to
 * hold the objects, and content that has the scenery figures.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>The field to fight on: a meadow with a path, trees, rocks and flowers, and hills around it.</summary>
internal static class Field
{
    private const float HalfWidth = 150f;
    private const float HalfDepth = 120f;
    private const float Cell = 2f;
    /// <summary>
    /// The field is 10 by 8 tiles of 15 by 15 cells. Keep Tile a multiple of Cell, and the field's
    /// width and depth multiples of Tile, or tiles will overlap or stick out.
    /// </summary>
    private const float Tile = 30f;

    public static void Build(ParadeContent content)
    {
        BuildGround();
        // The numbers are tries, not trees: a spot that fails the test is dropped. The noise limit
        // gathers the trees into groves, and naming the fir twice gives it two chances in five.
        Scatter(content, 210, 11, ["oak", "birch", "fir", "fir", "bush"], static (x, z) => Noise.At(x * 0.04f, z * 0.04f) > 0.42f && IsBeside(x, z), 0.8f, 1.35f);
        Scatter(content, 70, 23, ["rock", "boulders", "rock", "bush"], IsBeside, 0.5f, 1.2f);
        Place(content, "castle", -62f, 122f, -18f, 1f);
        ScatterGrass();
    }

    public static float HeightAt(float x, float z)
    {
        // How far the point lies outside the flat middle, which spans x from -52 to 52 and z from
        // -46 to 34. Inside it both terms below are 0, which suits soldiers placed at height 0 and
        // a camera that reckons with flat ground.
        var outside = MathF.Max(0f, MathF.Max(MathF.Abs(x) - 52f, MathF.Max(z - 34f, -z - 46f)));
        var rise = MathF.Min(outside / 60f, 1f);
        // Squaring makes the slope start gently. At x = 82, z = 0 the point is 30 outside, rise is
        // 0.5, and the hills reach a quarter of their full 6 to 32.
        var hills = rise * rise * (6f + 26f * Noise.At(x * 0.022f + 9f, z * 0.022f));
        return hills + (Noise.At(x * 0.08f, z * 0.08f) - 0.5f) * 0.5f * MathF.Min(1f, outside / 8f);
    }

    /// <summary>1 on the middle of the path, 0 beside it.</summary>
    private static float PathAt(float x, float z)
    {
        var middle = MathF.Sin(x * 0.045f) * 7f + MathF.Sin(x * 0.11f + 1f) * 1.6f - 3f;
        // Measured along z, not square to the path: full within 1.32 of the middle, fading to 0 at
        // 3.52.
        return Math.Clamp(1.6f - MathF.Abs(z - middle) / 2.2f, 0f, 1f);
    }

    /// <summary>In tiles, so that what the camera does not see costs nothing.</summary>
    private static void BuildGround()
    {
        var parent = new SceneObject("Ground");
        for (var x = -HalfWidth; x < HalfWidth; x += Tile)
            for (var z = -HalfDepth; z < HalfDepth; z += Tile)
            {
                var ground = new SceneObject("Tile", parent).Add<MeshRenderer>();
                ground.Mesh = BuildTile(x, z);
                ground.CastsShadow = false;
            }
    }

    private static Mesh BuildTile(float left, float near)
    {
        var builder = new MeshBuilder();
        for (var x = left; x < left + Tile; x += Cell)
            for (var z = near; z < near + Tile; z += Cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                // One colour per triangle, taken at its centre, keeps the faces flat.
                builder.Triangle(a, b, c, ColorAt((a + b + c) / 3f));
                builder.Triangle(a, c, d, ColorAt((a + c + d) / 3f));
            }
        return builder.Build("tile");

        // Corners off the grid, so that nobody sees squares.
        static Vector3 Corner(float x, float z)
        {
            // The shift depends only on the grid point, so neighbouring tiles move their common
            // corners alike and no gap opens. It is at most 0.7 each way, under half a cell, so
            // corners cannot pass each other. The height is read after the shift.
            var (i, k) = ((int)(x / Cell), (int)(z / Cell));
            x += (Noise.Dot(i, k) - 0.5f) * Cell * 0.7f;
            z += (Noise.Dot(i + 99, k) - 0.5f) * Cell * 0.7f;
            return new Vector3(x, HeightAt(x, z), z);
        }
    }

    private static Color ColorAt(Vector3 at)
    {
        var grass = Color.Lerp(Color.Parse("#86b04c"), Color.Parse("#a9c25c"), Noise.At(at.X * 0.05f, at.Z * 0.05f));
        grass = Color.Lerp(grass, Color.Parse("#6c9a48"), Noise.At(at.X * 0.13f + 40f, at.Z * 0.13f) * 0.6f);
        // Higher ground turns duller, up to 0.8 of the way at a height of 16.
        grass = Color.Lerp(grass, Color.Parse("#7d9a5e"), Math.Clamp(at.Y / 20f, 0f, 0.8f));
        var speck = 0.97f + 0.06f * Noise.Dot((int)(at.X * 7f), (int)(at.Z * 7f));
        var path = Color.Lerp(Color.Parse("#cbb07a"), Color.Parse("#b99a66"), Noise.At(at.X * 0.4f, at.Z * 0.4f));
        return Color.Lerp(grass, path, PathAt(at.X, at.Z)) * new Color(speck, speck, speck);
    }

    /// <summary>
    /// Keeps large things out of the area where the armies stand.
    /// </summary>
    private static bool IsBeside(float x, float z) => MathF.Abs(x) > 60f || z > 38f || z < -42f;

    private static void Scatter(ParadeContent content, int count, int seed, string[] kinds, Func<float, float, bool> grows, float smallest, float largest)
    {
        // Its own source, so the game's random numbers do not change the field. Kind, turn and
        // size are drawn only for spots that pass, so changing a test or the order of draws moves
        // everything after it.
        var random = new RandomSource(seed);
        for (var i = 0; i < count; i++)
        {
            var (x, z) = (random.Range(-140f, 140f), random.Range(-70f, 115f));
            if (grows(x, z) && PathAt(x, z) <= 0f)
                Place(content, kinds[random.Range(0, kinds.Length)], x, z, random.Range(0f, 360f), random.Range(smallest, largest));
        }
    }

    private static void Place(ParadeContent content, string figure, float x, float z, float turn, float size)
    {
        var placed = content.Figure($"Scenery/{figure}").Instantiate();
        placed.Position = new Vector3(x, HeightAt(x, z), z);
        placed.EulerAngles = new Vector3(0f, turn, 0f);
        placed.LocalScale = new Vector3(size);
    }

    private static void ScatterGrass()
    {
        var kinds = new[] { BuildTuft("#5f9440"), BuildTuft("#8fb552"), BuildFlower("#f4f0e2"), BuildFlower("#f0c84a") };
        // The tries cover a wider area than is allowed: of 1500, about 850 fall inside, less those
        // on the path.
        ScatterMeshes(1500, 37, kinds, (x, z) => MathF.Abs(x) < 90f && z < 60f, 0.6f, 1.3f, castsShadow: false);
    }

    private static void ScatterMeshes(
        int count, int seed, Mesh[] kinds, Func<float, float, bool> allowed, float smallest, float largest, bool castsShadow = true)
    {
        var random = new RandomSource(seed);
        var parent = new SceneObject(kinds[0].Name + "s");
        for (var i = 0; i < count; i++)
        {
            var (x, z) = (random.Range(-125f, 125f), random.Range(-70f, 95f));
            if (!allowed(x, z) || PathAt(x, z) > 0f)
                continue;
            var renderer = new SceneObject(kinds[0].Name, parent)
            {
                Position = new Vector3(x, HeightAt(x, z), z),
                EulerAngles = new Vector3(0f, random.Range(0f, 360f), 0f),
                LocalScale = new Vector3(random.Range(smallest, largest)),
            }.Add<MeshRenderer>();
            renderer.Mesh = kinds[random.Range(0, kinds.Length)];
            renderer.CastsShadow = castsShadow;
        }
    }

    private static Mesh BuildTuft(string color)
    {
        var builder = new MeshBuilder();
        for (var blade = 0; blade < 4; blade++)
        {
            // Blades stand 1.7 radians apart, about 97 degrees, so the four do not line up. Each
            // leans outwards, from 0.12 at the foot to 0.36 at the tip.
            var (sin, cos) = MathF.SinCos(blade * 1.7f);
            var foot = new Vector3(cos, 0f, sin) * 0.12f;
            var side = new Vector3(-sin, 0f, cos) * 0.07f;
            builder.Triangle(foot - side, foot * 3f + new Vector3(0f, 0.42f, 0f), foot + side, Color.Parse(color));
            // The same blade with its corners reversed, so that it can be seen from behind.
            builder.Triangle(foot + side, foot * 3f + new Vector3(0f, 0.42f, 0f), foot - side, Color.Parse(color));
        }
        return builder.Build("tuft");
    }

    private static Mesh BuildFlower(string color)
    {
        var builder = new MeshBuilder();
        // The first ring's colour is not used, since a band takes the colour of its upper ring;
        // hence the default.
        builder.Turned(Vector3.Zero, 3, 0f, (0f, 0.03f, default), (0.3f, 0.02f, Color.Parse("#6c9a48")));
        builder.Turned(new Vector3(0f, 0.3f, 0f), 4, 0f, (0f, 0f, default), (0.06f, 0.13f, Color.Parse(color)), (0.1f, 0f, Color.Parse(color)));
        return builder.Build("flower");
    }
}
