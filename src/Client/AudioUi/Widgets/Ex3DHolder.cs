using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Shows a model or an effect within a screen. The player can rotate it with a finger, if allowed.</summary>
public sealed class Ex3DHolder : UiComponent
{
    /// <summary>Distance of the 3D object behind the plane of the interface.</summary>
    private const float Depth = 1000f;
    private const float WideScreen = 16f / 9f;

    /// <summary>Minimum horizontal finger movement between two frames that rotates the model, in pixels.</summary>
    private const float MinDragPixels = 2f;

    private UiModelView objectWrapper = null!;

    public delegate void finishDelegate();

    /// <summary>Null after a load that failed, although the previous object is still visible.</summary>
    public SceneObject? Model { get; set; }

    public bool CanRotation { get; set; }

    public Vector3 ModelPosition
    {
        get => HeldObject?.LocalPosition ?? default;
        set => HeldObject?.LocalPosition = value;
    }

    /// <summary>Setting multiplies the value by the scale of the interface; getting does not divide by it.</summary>
    public Vector3 ModelScale
    {
        get => HeldObject?.LocalScale ?? default;
        set => HeldObject?.LocalScale = value * Game.Current.Ui.ContentScale;
    }

    public Vector3 ModelEulerAngles
    {
        get => HeldObject?.LocalEulerAngles ?? default;
        set => HeldObject?.LocalEulerAngles = value;
    }

    /// <summary>Sets the scale of all parts with particles.</summary>
    public Vector3 ParticleScale
    {
        set
        {
            foreach (var particles in HeldObject?.GetInSubtree<ParticleSystem>() ?? [])
                particles.Owner.LocalScale = value;
        }
    }

    private SceneObject? HeldObject => Model.Exists() ? Model : null;

    /// <summary>Loads and shows a model. If <paramref name="loadLv"/> is not 0, only on devices above that memory level.</summary>
    public void SetModel(string? path, Vector3 scale, Vector3 eulerAngles, bool isListModel, int loadLv)
    {
        if (CanLoad(path, loadLv))
            Model = Show(path!, scale, eulerAngles, "model");
    }

    /// <summary>Loads an effect that is clipped to the bounds of the holder.</summary>
    public void SetPartileMask(string? path, Vector3 scale, Vector3 eulerAngles, bool isListModel, int loadLv)
    {
        if (CanLoad(path, loadLv) && Show(path!, scale, eulerAngles, "model") is not null)
            Clips = true;
    }

    /// <summary>Loads an effect that is designed for wide screens, and scaled down on narrower screens.</summary>
    public void SetParticle(string? path, Vector3 scale, Vector3 eulerAngles, int loadLv)
    {
        if (!CanLoad(path, loadLv))
            return;
        Model = Show(path!, scale, eulerAngles, "SetParticle");
        ParticleScale = new Vector3(MathF.Min(1f, (float)Screen.Width / Screen.Height / WideScreen));
    }

    /// <summary>Shows an existing object. The previous object is destroyed.</summary>
    public void SetModel_Perfabs(SceneObject perfabs, Vector3 scale, Vector3 eulerAngles, bool isListModel)
    {
        if (objectWrapper.Model != perfabs)
            Game.Current.Objects.Destroy(objectWrapper.Model);
        objectWrapper.Model = Model = perfabs;
        ModelPosition = new Vector3(Width * PivotX, -Height * PivotY, Depth);
        ModelScale = scale;
        ModelEulerAngles = eulerAngles;
        Clips = false;
    }

    public void SetXYZ(float x, float y, float z) => ModelPosition = new Vector3(x, y, z);

    public void SetZ(float z) => ModelPosition = ModelPosition with { Z = z };

    public void SetRotation(Vector3 rotate) => ModelEulerAngles = rotate;

    /// <summary>Animates the rotation about y. Those about x and z are set at once.</summary>
    public void SetRotationTween(Vector3 rotate, float timer, finishDelegate? finishCallback) =>
        Game.Current.Tweens.Start(rotate with { Y = ModelEulerAngles.Y }, rotate, timer, SetRotation)
            .SetEase(Ease.QuartIn)
            .OnComplete(() => finishCallback?.Invoke());

    public void PlayAnimation(int state, bool Pause) => HeldObject?.Get<Animator>()?.SetInt("state", Pause ? 0 : state);

    public void SetModelPos() => HeldObject?.Get<SkinModelParam>()?.SetModelPos();

    protected override void OnBuilt()
    {
        objectWrapper = Child<UiModelView>("holder")
            ?? throw new InvalidDataException("A component for 3D models must contain a model named \"holder\".");
        _ = new UiSwipeDetector(this) { Moved = swipe => RotateModel(swipe.Movement) };
    }

    /// <summary>Keeps the 3D object at the widget's pivot when the widget's size changes.</summary>
    protected override void OnResized(float byX, float byY)
    {
        base.OnResized(byX, byY);
        ModelPosition += new Vector3(byX * PivotX, -byY * PivotY, 0f);
    }

    private static bool CanLoad(string? path, int loadLv) =>
        !string.IsNullOrEmpty(path) && (loadLv == 0 || Preferences.GetInt(DevicePerformance.MemoryLevel) > loadLv);

    private SceneObject? Show(string path, Vector3 scale, Vector3 eulerAngles, string logName)
    {
        var loaded = ResourceLoad.LoadPrefab(path);
        if (loaded is null)
            Log.Error($"{logName} is null , path = {path}");
        else
            SetModel_Perfabs(loaded, scale, eulerAngles, isListModel: false);
        return loaded;
    }

    private void RotateModel(Vector2 movement)
    {
        var degrees = MathF.Round(movement.X, MidpointRounding.ToEven);
        if (CanRotation && HeldObject is { } model && MathF.Abs(movement.X) > MathF.Abs(movement.Y) && MathF.Abs(degrees) >= MinDragPixels)
            model.Rotation = RotationMath.FromEuler(new Vector3(0f, -degrees, 0f)) * model.Rotation;
    }
}
