using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Shows a figure or an effect in a screen, where the player may turn it with a finger.</summary>
public sealed class Ex3DHolder : UiComponent
{
    /// <summary>How far behind the plane of the screen the object stands.</summary>
    private const float Depth = 1000f;
    private const float WideScreen = 16f / 9f;

    /// <summary>A finger that moves less than this does not turn the model.</summary>
    private const float MinDragPixels = 2f;

    private UiModelView objectWrapper = null!;

    public delegate void finishDelegate();

    /// <summary>Null after a load that failed, although the object before is still seen then.</summary>
    public SceneObject? Model { get; set; }

    public bool CanRotation { get; set; }

    public Vector3 ModelPosition
    {
        get => HeldObject?.LocalPosition ?? default;
        set => HeldObject?.LocalPosition = value;
    }

    /// <summary>What is written is multiplied by the scale of the interface; what is read is not divided by it.</summary>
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

    /// <summary>The scale of every part that has particles.</summary>
    public Vector3 ParticleScale
    {
        set
        {
            foreach (var particles in HeldObject?.GetBelow<ParticleSystem>() ?? [])
                particles.Owner.LocalScale = value;
        }
    }

    private SceneObject? HeldObject => Model.Exists() ? Model : null;

    /// <summary>Loads and shows a model. With a <paramref name="loadLv"/> other than 0, only devices above that memory level do.</summary>
    public void SetModel(string? path, Vector3 scale, Vector3 eulerAngles, bool isListModel, int loadLv)
    {
        if (CanLoad(path, loadLv))
            Model = Show(path!, scale, eulerAngles, "model");
    }

    /// <summary>Loads an effect of which nothing is seen outside the holder.</summary>
    public void SetPartileMask(string? path, Vector3 scale, Vector3 eulerAngles, bool isListModel, int loadLv)
    {
        if (CanLoad(path, loadLv) && Show(path!, scale, eulerAngles, "model") is not null)
            Clips = true;
    }

    /// <summary>Loads an effect that is made for a wide screen, and shrinks on a narrower one.</summary>
    public void SetParticle(string? path, Vector3 scale, Vector3 eulerAngles, int loadLv)
    {
        if (!CanLoad(path, loadLv))
            return;
        Model = Show(path!, scale, eulerAngles, "SetParticle");
        ParticleScale = new Vector3(MathF.Min(1f, (float)Screen.Width / Screen.Height / WideScreen));
    }

    /// <summary>Shows an object that exists already. The one shown before is destroyed.</summary>
    public void SetModel_Perfabs(SceneObject perfabs, Vector3 scale, Vector3 eulerAngles, bool isListModel)
    {
        if (objectWrapper.Model != perfabs)
            Game.Current.Objects.Destroy(objectWrapper.Model);
        objectWrapper.Model = Model = perfabs;
        (ModelPosition, ModelScale, ModelEulerAngles) = (new Vector3(Width * PivotX, -Height * PivotY, Depth), scale, eulerAngles);
        Clips = false;
    }

    public void SetXYZ(float x, float y, float z) => ModelPosition = new Vector3(x, y, z);

    public void SetZ(float z) => ModelPosition = ModelPosition with { Z = z };

    public void SetRotation(Vector3 rotate) => ModelEulerAngles = rotate;

    /// <summary>Only the turn about y takes its time.</summary>
    public void SetRotationTween(Vector3 rotate, float timer, finishDelegate? finishCallback) =>
        Game.Current.Tweens.Start(rotate with { Y = ModelEulerAngles.Y }, rotate, timer, SetRotation)
            .SetEase(Ease.QuartIn)
            .OnComplete(() => finishCallback?.Invoke());

    public void PlayAnimation(int state, bool Pause) => HeldObject?.Get<Animator>()?.SetInt("state", Pause ? 0 : state);

    public void SetModelPos() => HeldObject?.Get<SkinModelParam>()?.SetModelPos();

    protected override void OnBuilt()
    {
        objectWrapper = Child<UiModelView>("holder")
            ?? throw new InvalidDataException("A holder of models needs a model called \"holder\".");
        _ = new UiSwipe(this) { Moved = swipe => RotateModel(swipe.Movement) };
    }

    /// <summary>The object stays where it was against the pivot.</summary>
    protected override void OnResized(float byX, float byY)
    {
        base.OnResized(byX, byY);
        ModelPosition += new Vector3(byX * PivotX, -byY * PivotY, 0f);
    }

    private static bool CanLoad(string? path, int loadLv) =>
        !string.IsNullOrEmpty(path) && (loadLv == 0 || Preferences.GetInt(DevicePerformance.MemoryLevel) > loadLv);

    private SceneObject? Show(string path, Vector3 scale, Vector3 eulerAngles, string whatIsMissing)
    {
        var loaded = ResourceLoad.LoadPrefab(path);
        if (loaded is null)
            Log.Error($"{whatIsMissing} is null , path = {path}");
        else
            SetModel_Perfabs(loaded, scale, eulerAngles, isListModel: false);
        return loaded;
    }

    private void RotateModel(Vector2 movement)
    {
        var degrees = MathF.Round(movement.X, MidpointRounding.ToEven);
        if (CanRotation && HeldObject is { } model && MathF.Abs(movement.X) > MathF.Abs(movement.Y) && MathF.Abs(degrees) >= MinDragPixels)
            model.Rotation = EulerRotation.FromEuler(new Vector3(0f, -degrees, 0f)) * model.Rotation;
    }
}
