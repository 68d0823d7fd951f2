using System.Numerics;

namespace Engine;

/// <summary>A camera that looks along its object's forward axis.</summary>
public sealed class Camera : Component
{
    private const float MaxFieldOfView = 64f;

    private Matrix4x4? customView;

    /// <summary>The first active camera whose object has the tag "MainCamera".</summary>
    public static Camera? Main => Game.Current.Rendering.Cameras.FirstOrDefault(c => c.Owner.Tag == "MainCamera");

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>
    /// Aspect ratio (width to height) for which <see cref="FieldOfView"/> is set. In a narrower viewport
    /// the camera widens its view, up to a limit, to show the same width of the scene. 0 switches this off.
    /// </summary>
    public float FullAspect { get; set; }

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of the visible area of an orthographic camera, in world units.</summary>
    public float OrthographicSize { get; set; } = 5f;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 1000f;

    /// <summary>Layers whose objects the camera draws, one bit each.</summary>
    public int LayerMask { get; set; } = -1;

    /// <summary>Drawing order among the cameras: those with a higher depth draw on top of those with a lower one.</summary>
    public float Depth { get; set; }

    /// <summary>The camera's part of the screen as fractions, 0 to 1, measured from the lower left.</summary>
    public (float X, float Y, float Width, float Height) Viewport { get; set; } = (0f, 0f, 1f, 1f);

    /// <summary>Background colour. If null, the first camera draws the sky, and the others draw over the existing image.</summary>
    public Color? Background { get; set; }

    /// <summary>World to camera space, with z forward. Follows the object unless <see cref="SetView"/> has replaced it.</summary>
    public Matrix4x4 View
    {
        get
        {
            if (customView is { } own)
                return own;
            Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(Owner.Rotation) * Matrix4x4.CreateTranslation(Owner.Position), out var view);
            return view;
        }
    }

    /// <summary>The camera's part of the screen in pixels, measured from the lower left.</summary>
    public (int X, int Y, int Width, int Height) PixelArea
    {
        get
        {
            var (x, y, width, height) = Viewport;
            return ((int)(x * Screen.Width), (int)(y * Screen.Height), (int)(width * Screen.Width), (int)(height * Screen.Height));
        }
    }

    /// <summary>Replaces the view matrix that is otherwise calculated from the object's transform. Null removes the replacement.</summary>
    public void SetView(Matrix4x4? view) => customView = view;

    /// <summary>
    /// Returns the projection matrix from camera space to clip space, left-handed, with a depth of 0 to 1.
    /// The aspect ratio is width to height.
    /// </summary>
    public Matrix4x4 Projection(float aspect) => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(OrthographicSize * 2f * aspect, OrthographicSize * 2f, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfViewFor(aspect), aspect, Near, Far);

    /// <summary>Converts a world position to screen pixels from the lower left; null if it is behind the camera.</summary>
    public Vector2? ToScreen(Vector3 point) =>
        new ScreenProjection(this).ToScreen(point) is { Z: > 0f } seen ? new Vector2(seen.X, seen.Y) : null;

    /// <summary>The ray from the near plane through a point of the screen, in pixels from the lower left.</summary>
    public Ray RayThrough(Vector2 point) => new ScreenProjection(this).RayThrough(point);

    private float FieldOfViewFor(float aspect)
    {
        var usual = FieldOfView * RotationMath.ToRadians;
        if (!(aspect < FullAspect))
            return usual;
        var full = 2f * MathF.Atan(MathF.Tan(usual / 2f) * FullAspect / aspect);
        return MathF.Min(full, MathF.Max(usual, MaxFieldOfView * RotationMath.ToRadians));
    }

    protected internal override void OnEnabled() => Game.Current.Rendering.Add(this);

    protected internal override void OnDisabled() => Game.Current.Rendering.Remove(this);
}
