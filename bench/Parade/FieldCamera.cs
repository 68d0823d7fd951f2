/*
 * Holds the camera at a distance from a point on the field and turns touches into changes of the
 * two. One finger moves the point at once, while two fingers change only the wanted distance,
 * which the real one follows over the next frames. Settle then derives the camera's pose from
 * both, so nothing else here should set it.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Lets one finger drag the field and two fingers, or the wheel, bring it closer.</summary>
internal sealed class FieldCamera : Component
{
    private const float Nearest = 22f;
    private const float Usual = 80f;
    private const float Farthest = 120f;

    private Camera camera = null!;

    /// <summary>The point of the field that it looks at.</summary>
    private Vector3 target = new(0f, 0f, 9f);

    private float distance = Usual;
    private float wantedDistance = Usual;

    protected override void OnFirstFrame()
    {
        camera = Owner.Get<Camera>()!;
        Settle();
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [var finger])
            Drag(finger);
        else if (Input.Touches is [var one, var other, ..])
            Zoom(one, other);
        // Closes part of the gap each frame, about 13 % at 60 frames per second. The limit of 1
        // stops a long frame from overshooting.
        distance += (wantedDistance - distance) * MathF.Min(1f, Time.RealDelta * 8f);
        Settle();
    }

    private void Drag(Touch finger)
    {
        if (finger.Phase != TouchPhase.Moved || Game.Current.Ui.UnderScreen(finger.Position) is not null)
            return;
        // Old minus new, so the ground stays under the finger.
        var moved = OnGround(finger.Position - finger.Movement) - OnGround(finger.Position);
        target = Vector3.Clamp(target + moved, new Vector3(-60f, 0f, -40f), new Vector3(60f, 0f, 30f));
    }

    private void Zoom(Touch one, Touch other)
    {
        var now = Vector2.Distance(one.Position, other.Position);
        var before = Vector2.Distance(one.Position - one.Movement, other.Position - other.Movement);
        // Spreading the fingers by 100 multiplies the distance by about 0.82, so 80 becomes 65.
        wantedDistance = Math.Clamp(wantedDistance * MathF.Pow(0.998f, now - before), Nearest, Farthest);
    }

    /// <summary>The closer it comes, the more it looks into the soldiers' faces.</summary>
    private void Settle()
    {
        var angle = 11f + 6.5f * MathF.Min(1f, (distance - Nearest) / (Usual - Nearest));
        Owner.EulerAngles = new Vector3(angle, 0f, 0f);
        Owner.Position = target - Owner.Forward * distance;
    }

    private Vector3 OnGround(Vector2 point)
    {
        var sight = camera.RayThrough(point);
        // Meets the plane at height 0. Sights near or above the horizon are treated as sloping
        // down by 0.1, which keeps the result finite and in front.
        return sight.At(-sight.Origin.Y / MathF.Min(sight.Direction.Y, -0.1f));
    }
}
