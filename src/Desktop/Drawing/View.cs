using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>One camera's projection, its frustum, and the size of objects on the screen.</summary>
internal sealed class View
{
    /// <summary>Matrix that converts the game's depth range, 0 to 1, to that of OpenGL, -1 to 1.</summary>
    private static readonly Matrix4x4 DepthFromMinusOne = new(1f, 0f, 0f, 0f, 0f, 1f, 0f, 0f, 0f, 0f, 2f, 0f, 0f, 0f, -1f, 1f);

    private readonly Plane[] sides = new Plane[6];
    private float pixelsPerUnit;
    private bool shrinksWithDistance;

    public Matrix4x4 ToClip { get; private set; }

    public Vector3 Eye { get; private set; }

    public BillboardViewpoint Viewer { get; private set; }

    public int LayerMask { get; private set; }

    /// <summary>The part of the window that the camera draws to, in pixels from the window's lower left corner.</summary>
    public (int X, int Y, int Width, int Height) Area { get; private set; }

    public void Set(Camera camera)
    {
        Area = camera.PixelArea;
        Viewer = camera;
        var projection = camera.Projection(Area.Width / (float)Area.Height);
        Matrix4x4.Invert(camera.View, out var cameraMatrix);
        shrinksWithDistance = !camera.IsOrthographic;
        pixelsPerUnit = projection.M22 * Area.Height / 2f;
        Set(camera.View * projection, cameraMatrix.Translation, camera.LayerMask & ~(1 << UiModelView.Layer));
    }

    /// <summary>
    /// Sets an orthographic view of the whole window, for models in the interface. Units are pixels from the upper left corner, with y up.
    /// </summary>
    public void SetForInterface()
    {
        const float deep = 5000f;
        Area = (0, 0, Screen.Width, Screen.Height);
        Viewer = new BillboardViewpoint(new Vector3(0f, 0f, -deep), Quaternion.Identity);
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

    /// <summary>Returns how many pixels an object of this size covers on the screen, in one direction, at this position.</summary>
    public float ScreenSizeOf(float size, Vector3 position) =>
        shrinksWithDistance ? size * pixelsPerUnit / MathF.Max(Vector3.Distance(position, Eye), 0.01f) : size * pixelsPerUnit;

    private void Set(Matrix4x4 toClip, Vector3 eye, int layers)
    {
        ToClip = toClip * DepthFromMinusOne;
        Eye = eye;
        LayerMask = layers;
        var m = Matrix4x4.Transpose(toClip);
        var x = m.X;
        var y = m.Y;
        var z = m.Z;
        var w = m.W;
        sides[0] = Side(w + x);
        sides[1] = Side(w - x);
        sides[2] = Side(w + y);
        sides[3] = Side(w - y);
        sides[4] = Side(z);
        sides[5] = Side(w - z);

        static Plane Side(Vector4 plane) => Plane.Normalize(new Plane(plane));
    }
}
