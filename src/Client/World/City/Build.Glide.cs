using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves the camera smoothly to the current building. Any touch cancels the movement, and scripts are then not notified.</summary>
public sealed partial class Build
{
    private const float ArrivalDistance = 0.01f;

    /// <summary>Fraction of the remaining distance that the camera covers per second.</summary>
    public float smothing = 5f;

    private bool isMoveCamera;
    private float zoomOffset;

    /// <summary>Height of the camera at zoom 0.</summary>
    public static float CameraHight { get; set; } = 20f;

    /// <param name="offset">How far below <see cref="CameraHight"/> the movement ends.</param>
    public void zoomCamera(float offset) => (isMoveCamera, zoomOffset) = (true, offset);

    protected override void OnLateFrame()
    {
        if (!isMoveCamera || !currBuild.Exists())
            return;
        var (camera, goal) = (mainCamera.Owner, CameraPositionFor(currBuild.Position, zoomOffset));
        camera.Position = Vector3.Lerp(camera.Position, goal, MathF.Min(1f, smothing * Time.Delta));
        if (Vector3.Distance(camera.Position, goal) >= ArrivalDistance)
            return;
        (camera.Position, isMoveCamera) = (goal, false);
        GameToScreenEventSender.Raise("ZOOM_FINISHED");
    }

    /// <summary>
    /// Returns the position from which the camera shows a building at this zoom. The more of the city the camera sees, the farther it stays
    /// from the edges.
    /// </summary>
    private static Vector3 CameraPositionFor(Vector3 building, float zoom)
    {
        var (back, west, east) = zoom switch
        {
            >= 10.1f => (0f, float.MinValue, float.MaxValue),
            >= 3.1f => (2.5f, float.MinValue, 37f),
            >= 0.01f => (3.5f, float.MinValue, 37f),
            > -3.1f or <= -10.1f => (3.5f, 8.4f, 31.7f),
            _ => (2.5f, 8.4f, 31.7f),
        };
        return new Vector3(Math.Clamp(building.X, west, east), CameraHight - zoom, building.Z - back);
    }
}
