using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Shows the target area of a commander's skill: a red or green circle, or a rectangle.</summary>
internal sealed class SkillAreaMarker(SceneObject? marker, bool hasGreen, bool isAcross)
{
    private const string Red = "FX_fazhen_red";

    public SceneObject? Object => marker;

    /// <summary>
    /// Moves, resizes, and shows or hides the marker. It is a circle if <paramref name="radius"/> is above 0, and otherwise a rectangle
    /// whose sides are encoded as in <see cref="SkillRectangleCorners"/>. Its shape and colour only change when it appears.
    /// </summary>
    public void Set(float radius, int packedSides, Vector3 position, bool show, int targetCamp)
    {
        if (marker is null)
            return;
        var (first, second) = SkillRectangleCorners.SidesOf(packedSides);
        marker.Position = position;
        marker.LocalScale =
            radius > 0f ? new Vector3(2f * radius) : isAcross ? new Vector3(second, 1f, first) : new Vector3(first, 1f, second);
        if (marker.Active && show)
            return;
        var isRound = show && radius > 0f;
        marker.Child(Red)?.Active = isRound && targetCamp != CampIds.Self;
        marker.Child(hasGreen ? "FX_fazhen_green" : Red)?.Active = isRound && targetCamp == CampIds.Self;
        marker.Child("FX_xuanqukuan")?.Active = show && packedSides > 0;
        marker.Active = show;
    }
}
