/*
 * Measures a step of two crowded armies, and the bytes allocated when a soldier and an effect are
 * switched off and on as in a pool. Run builds flat ground and soldiers whose behaviour tree has
 * the single task ObstacleScan. TreeTicker ticks the trees in each fixed step, and the task then
 * casts its rays and moves the soldier. The armies first run towards each other, so that the
 * measured steps show the crowd in the middle.
 */
using System.Numerics;
using System.Text;
using Engine;

namespace Bench;

/// <summary>The engine's part of the cost of a battle step, without any game rules.</summary>
internal static class MeleeSuite
{
    private const int Soldiers = 720;
    private const int FirstCampLayer = 17;

    public static void Run()
    {
        var content = new FigureContent();
        using var game = new Game();
        // Four zero heights make a flat square of 200 metres, which the offset centres on the
        // origin.
        var ground = NavMeshSource.Create(new TerrainData(2, new Vector3(200f, 1f, 200f), new float[4]), new Vector3(-100f, 0f, -100f));
        game.Navigation.Build([ground], Vector3.Zero, new Vector3(250f));
        var asset = BehaviourTreeAsset.Read("melee.tree", Encoding.UTF8.GetBytes($$"""{ "sequence": ["{{nameof(ObstacleScan)}}"] }"""));
        var soldiers = Enumerable.Range(0, Soldiers).Select(i => CreateSoldier(content["footman"], asset, i)).ToArray();
        new SceneObject("battle").Add<TreeTicker>();
        // At 0.01 per tick, the rearmost soldiers need about 1,035 ticks from x = 10.35 to the
        // middle.
        game.RunSteps(3000);
        Measure.Milliseconds("melee_step_ms", () => game.RunSteps(1), runs: 2000);

        var effect = new SceneObject("effect").Add<ParticleSystem>();
        new SceneObject("sparks", effect.Owner).Add<ParticleSystem>();
        Measure.Bytes("pooling_bytes", () =>
        {
            effect.Rewind();
            (soldiers[0].Active, effect.Owner.Active) = (false, false);
            (soldiers[0].Active, effect.Owner.Active) = (true, true);
            effect.Play();
        });
    }

    /// <summary>
    /// Creates a soldier in one of two blocks of 12 ranks, which are packed more densely than the soldiers' radius allows.
    /// </summary>
    private static SceneObject CreateSoldier(Template figure, BehaviourTreeAsset asset, int number)
    {
        var soldier = figure.Instantiate();
        var isSecond = number >= Soldiers / 2;
        // Integer division gives the rank and the remainder the place in it. Soldier 395 is in
        // rank 13 at place 5, so x is 1.35 and z is 4.5. The 24 ranks lie evenly around x = 0, and
        // the second side starts at number 360 with x = 0.45.
        soldier.Position = new Vector3(number / 30 * 0.9f - 10.35f, 0f, number % 30 * 0.9f);
        soldier.EulerAngles = new Vector3(0f, isSecond ? -90f : 90f, 0f);
        soldier.Layer = FirstCampLayer + (isSecond ? 1 : 0);
        soldier.GetOrAdd<CapsuleCollider>();
        soldier.Add<NavAgent>();
        // The asset is assigned before the tree is switched on, as tuple assignments go from left
        // to right.
        var tree = soldier.Add<BehaviourTree>();
        (tree.Asset, tree.IsOn) = (asset, true);
        return soldier;
    }

    /// <summary>Casts a fan of eight rays at soldiers of the same side, and moves on towards the enemy.</summary>
    public sealed class ObstacleScan : BehaviourTask
    {
        private const float Sight = 4f;

        /// <summary>
        /// All soldiers share the raycaster and the hits, which saves allocations but requires that
        /// their tasks run one after another.
        /// </summary>
        private static readonly NearbyCapsuleRaycaster Neighbours = new();
        private static readonly CapsuleCollider?[] Hits = new CapsuleCollider?[8];
        private static readonly Matrix3x2 Turn = Matrix3x2.CreateRotation(-22.5f * RotationMath.ToRadians);

        protected override BehaviourStatus OnRun()
        {
            var (at, direction) = (Owner.Position, -Owner.Right.ToGround());
            Span<Vector2> fan = stackalloc Vector2[Hits.Length];
            // The first ray points opposite to the soldier's right, and each next one is turned by
            // 22.5 degrees, so eight rays span 157.5.
            for (var ray = 0; ray < fan.Length; ray++, direction = Vector2.TransformNormal(direction, Turn))
                fan[ray] = direction;
            // The mask has only the bit of the soldier's own layer, 17 or 18, so the other side is
            // left out.
            Neighbours.Collect(at, Sight, 1 << Owner.Layer);
            Neighbours.CastFan(at, fan, Sight, Hits);
            // The sign drives both sides to x = 0 and back when they overstep it, while z drifts
            // slowly towards 13, about the middle of a rank.
            Owner.Position = at + new Vector3(-MathF.Sign(at.X), 0f, (13f - at.Z) / 30f) * 0.01f;
            return BehaviourStatus.Success;
        }
    }

    private sealed class TreeTicker : Component
    {
        protected override void OnFixedStep() => Game.Current.Behaviours.Tick();
    }
}
