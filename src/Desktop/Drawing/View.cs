using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// What one camera sees: which points fall where on the picture, and what is too far to the side or too small to be drawn.
/// </summary>
internal sealed class View
{
    /// <summary>The graphics library counts depth from -1 to 1, the game from 0.</summary>
    private static readonly Matrix4x4 DepthFromMinusOne = new(1f, 0f, 0f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 2f, 0f, 0f, 0f, -1f, 1f);

    private readonly Plane[] sides = new Plane[6];
    private float pixelsPerUnit;
    private bool shrinksWithDistance;

    public Matrix4x4 ToClip { get; private set; }

    public Vector3 Eye { get; private set; }

    public BillboardViewer Viewer { get; private set; }

    public int LayerMask { get; private set; }

    /// <summary>The part of the window that it fills, in pixels from the lower left.</summary>
    public (int X, int Y, int Width, int Height) Area { get; private set; }

    public void Set(Camera camera)
    {
        Area = camera.PixelArea;
        Viewer = camera;
        var projection = camera.Projection(Area.Width / (float)Area.Height);
        Matrix4x4.Invert(camera.View, out var place);
        shrinksWithDistance = !camera.IsOrthographic;
        pixelsPerUnit = projection.M22 * Area.Height / 2f;
        Set(camera.View * projection, place.Translation, camera.LayerMask & ~(1 << UiModelView.Layer));
    }

    /// <summary>The whole window in pixels from its upper left corner, y up, for models that stand in the interface.</summary>
    public void SetToInterface()
    {
        const float deep = 5000f;
        Area = (0, 0, Screen.Width, Screen.Height);
        Viewer = new BillboardViewer(new Vector3(0f, 0f, -deep), Quaternion.Identity);
        (shrinksWithDistance, pixelsPerUnit) = (false, 1f);
        Set(Matrix4x4.CreateOrthographicOffCenterLeftHanded(0f, Screen.Width, -Screen.Height, 0f, -deep, deep),
            new Vector3(0f, 0f, -deep), 1 << UiModelView.Layer);
    }

    public bool IsVisible(Vector3 centre, float radius)
    {
        foreach (var side in sides)
            if (Plane.DotCoordinate(side, centre) < -radius)
                return false;
        return true;
    }

    /// <summary>How many pixels something of this size covers there.</summary>
    public float ScreenSizeOf(float size, Vector3 position) =>
        shrinksWithDistance ? size * pixelsPerUnit / MathF.Max(Vector3.Distance(position, Eye), 0.01f) : size * pixelsPerUnit;

    private void Set(Matrix4x4 toClip, Vector3 eye, int layers)
    {
        (ToClip, Eye, LayerMask) = (toClip * DepthFromMinusOne, eye, layers);
        var m = Matrix4x4.Transpose(toClip);
        var (x, y, z, w) = (m.X, m.Y, m.Z, m.W);
        (sides[0], sides[1], sides[2], sides[3], sides[4], sides[5]) =
            (Side(w + x), Side(w - x), Side(w + y), Side(w - y), Side(z), Side(w - z));

        static Plane Side(Vector4 plane) => Plane.Normalize(new Plane(plane));
    }
}
