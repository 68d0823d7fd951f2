using System.Numerics;

namespace Engine;

/// <summary>Looks along its object's forward axis.</summary>
public sealed class Camera : Component
{
    private const float MaxFieldOfView = 64f;

    private Matrix4x4? customView;

    /// <summary>The first active camera whose object carries the tag "MainCamera".</summary>
    public static Camera? Main => Game.Current.RenderList.Cameras.FirstOrDefault(c => c.Owner.Tag == "MainCamera");

    /// <summary>Vertical opening in degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>
    /// Width to height of the picture that it was set up for. In a narrower one it opens further, up to a point, to show as much from side
    /// to side.
    /// </summary>
    public float FullAspect { get; set; }

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of what an orthographic camera sees.</summary>
    public float OrthographicSize { get; set; } = 5f;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 1000f;

    /// <summary>The layers it draws, one bit each.</summary>
    public int LayerMask { get; set; } = -1;

    /// <summary>Cameras with a higher depth draw over those with a lower one.</summary>
    public float Depth { get; set; }

    /// <summary>Part of the screen it fills, 0 to 1, from the lower left.</summary>
    public (float X, float Y, float Width, float Height) Viewport { get; set; } = (0f, 0f, 1f, 1f);

    public Color? Background { get; set; }

    /// <summary>World to camera; z forward. Follows the object unless it was set.</summary>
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

    /// <summary>The part of the screen it fills, in pixels from the lower left.</summary>
    public (int X, int Y, int Width, int Height) PixelArea
    {
        get
        {
            var (x, y, width, height) = Viewport;
            return ((int)(x * Screen.Width), (int)(y * Screen.Height), (int)(width * Screen.Width), (int)(height * Screen.Height));
        }
    }

    public void SetView(Matrix4x4? view) => customView = view;

    /// <summary>Camera to clip space, left-handed, depth 0 to 1.</summary>
    public Matrix4x4 Projection(float aspect) => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(OrthographicSize * 2f * aspect, OrthographicSize * 2f, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfViewFor(aspect), aspect, Near, Far);

    /// <summary>Where a point of the world is seen, in screen pixels from the lower left; null when it lies behind the camera.</summary>
    public Vector2? ToScreen(Vector3 point) =>
        new ScreenProjection(this).ToScreen(point) is { Z: > 0f } seen ? new Vector2(seen.X, seen.Y) : null;

    /// <summary>The line of sight through a point of the screen, from the near plane on.</summary>
    public Ray RayThrough(Vector2 point) => new ScreenProjection(this).RayThrough(point);

    private float FieldOfViewFor(float aspect)
    {
        var usual = FieldOfView * EulerRotation.ToRadians;
        if (!(aspect < FullAspect))
            return usual;
        var full = 2f * MathF.Atan(MathF.Tan(usual / 2f) * FullAspect / aspect);
        return MathF.Min(full, MathF.Max(usual, MaxFieldOfView * EulerRotation.ToRadians));
    }

    protected internal override void OnEnabled() => Game.Current.RenderList.Add(this);

    protected internal override void OnDisabled() => Game.Current.RenderList.Remove(this);
}
