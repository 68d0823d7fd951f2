/*
 * Makes a simple soldier out of a few meshes and moves them by a sine of the time, without an
 * animator. Make hangs one child object per part under the soldier, and OnFrame turns or lifts
 * them by their index. The order of the list in Build is therefore a contract: legs and arms come
 * first, then the body, then what stays still.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A soldier of boxes who swings his limbs.</summary>
internal sealed class StandIn : Component
{
    private SceneObject[] limbs = [];
    private float phase;

    public static void Make(Vector3 at, float yaw, Material material, int kind)
    {
        var soldier = new SceneObject("soldier") { Position = at, EulerAngles = new Vector3(0f, yaw, 0f) };
        var standIn = soldier.Add<StandIn>();
        // Taken from the position, so that neighbours do not swing in step.
        standIn.phase = at.X * 3f + at.Z;
        // Soldiers of one kind share their meshes. The kind must be 0 to 3, or the lookup throws.
        standIn.limbs = [.. Parts[kind].Select(part =>
        {
            var node = new SceneObject("part", soldier) { LocalPosition = part.Joint };
            var renderer = node.Add<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (part.Mesh, material);
            return node;
        })];
    }

    protected override void OnFrame()
    {
        var swing = MathF.Sin(Time.Now * 7f + phase) * 0.6f;
        // Even and odd limbs swing against each other, by up to 0.6 radians. As the list goes left
        // leg, right leg, right arm, left arm, each arm moves with the opposite leg.
        for (var i = 0; i < 4; i++)
            limbs[i].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, i % 2 == 0 ? swing : -swing);
        // The body rises twice per full swing, from 0.95 to at most 0.998.
        limbs[4].LocalPosition = new Vector3(0f, 0.95f + MathF.Abs(swing) * 0.08f, 0f);
    }

    private static readonly (Vector3 Joint, Mesh Mesh)[][] Parts = [Build(0), Build(1), Build(2), Build(3)];

    private static (Vector3, Mesh)[] Build(int kind)
    {
        var team = new Color(1f, 1f, 1f, 0f);
        var (skin, steel, leather, wood) = (Color.Parse("#e8b48c"), Color.Parse("#c9d2da"), Color.Parse("#7a5236"), Color.Parse("#8f6a42"));
        var list = new List<(Vector3, Mesh)>
        {
            Limb(new Vector3(-0.15f, 0.85f, 0f), 0.85f, 0.2f, leather),
            Limb(new Vector3(0.15f, 0.85f, 0f), 0.85f, 0.2f, leather),
            Limb(new Vector3(0.4f, 1.45f, 0f), 0.6f, 0.16f, skin),
            Limb(new Vector3(-0.4f, 1.45f, 0f), 0.6f, 0.16f, skin),
            Turned(new Vector3(0f, 0.95f, 0f), 6, (-0.2f, 0.36f, team), (0f, 0.3f, team), (0.5f, 0.36f, team), (0.62f, 0.15f, kind == 1 ? leather : steel)),
            Turned(new Vector3(0f, 1.6f, 0f), 6, (0f, 0.13f, skin), (0.12f, 0.2f, skin), (0.3f, 0.21f, skin), (0.34f, 0.24f, steel), (0.55f, 0f, kind % 2 == 0 ? steel : team)),
        };
        if (kind == 0)
            list.Add(Turned(new Vector3(-0.45f, 1.1f, 0.3f), 8, (0f, 0f, team), (0.01f, 0.01f, team)));
        // Kind 2 carries a pole with its tip at 2.8, the others one of 1.6. It comes after the
        // moving parts, so it stays still.
        list.Add(Turned(new Vector3(0.45f, 0.4f, 0.25f), 4, (0f, 0.03f, wood), (kind == 2 ? 2.4f : 1.3f, 0.03f, wood), (kind == 2 ? 2.8f : 1.6f, 0f, steel)));
        return [.. list];
    }

    private static (Vector3, Mesh) Limb(Vector3 joint, float length, float width, Color color)
    {
        var builder = new MeshBuilder();
        // The box hangs below its origin, so turning the node swings it from the joint. A leg of
        // 0.85 with its joint at 0.85 just reaches the ground.
        builder.Box(new Vector3(0f, -length / 2f, 0f), new Vector3(width, length, width), color);
        return (joint, builder.Build("limb"));
    }

    private static (Vector3, Mesh) Turned(Vector3 joint, int sides, params (float, float, Color)[] rings)
    {
        var builder = new MeshBuilder();
        // Ring heights count from the joint, not from the ground.
        builder.Turned(Vector3.Zero, sides, 0f, rings);
        return (joint, builder.Build("turned"));
    }
}
