using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Controls the loading screen of the city, and keeps the camera views that scripts can select.</summary>
public sealed class BuildManager : LoadingScreenController
{
    /// <summary>
    /// Loading steps of the city in their order, each with the next target of the progress bar and a text for the log. When the last target
    /// is reached, the city opens.
    /// </summary>
    private static readonly (LoadingBarTarget BarTarget, string? Note)[] Steps =
    [
        (new(20f, 0f, 2), "Wtf"),
        (new(40f, 0f, 2), "initMapRes"),
        (new(60f, 0f, 3), "initConfigs"),
        (new(80f, 0f, 4), null),
        (new(90f, 0f, 5), null),
        (new(100f, 0f, 6), null),
    ];

    /// <summary>Only used by scripts.</summary>
    public float smothing = 5f;

    /// <summary>Only used by scripts.</summary>
    public Vector3 target;

    public Vector3[] cameraPos =
    [
        new(10.56f, 20f, -12.72f), new(2585.4f, 6.1f, -183.1f), new(-9750f, 20f, -5345f),
        new(0f, 0f, -3f), new(1135.49f, 3.48f, 14.95f), new(-1500f, 1f, -10f),
    ];

    public Vector3[] cameraRotation = [new(80f, 0f, 0f), new(3.72f, 0f, 0f), default, default, new(3.6f, -180f, 0f), default];

    /// <summary>Field of view, near plane and far plane of each view.</summary>
    public Vector3[] cameraValue =
    [
        new(34f, 3.24f, 10000f), new(17.4f, 0.3f, 10000f), new(28.8f, 0.01f, 8000f),
        new(17.4f, 0.3f, 10000f), new(25f, 0.3f, 1000f), new(60f, 0.3f, 10000f),
    ];

    /// <summary>Only used by scripts.</summary>
    public static float CameraHight { get; set; } = 20f;

    public override void onSceneInitFinish(int mapID)
    {
        if (mapID == (int)SceneName.Build)
            new LoadingBarTarget(30f, 1f, 1).Apply();
    }

    public override void onLoadingStep(int mapID, int step)
    {
        if (mapID != (int)SceneName.Build || step < 0 || step > Steps.Length)
            return;
        if (step == Steps.Length)
        {
            LogStep("loadingend");
            EndLoading("GlobalFunc:LoadingMainCityUi(true)");
            return;
        }
        LogStep(Steps[step].Note);
        Steps[step].BarTarget.Apply();
    }

    /// <summary>Applies the view with this index to the main camera.</summary>
    public void ChangeCamera(int _type)
    {
        var position = cameraPos[_type];
        var rotation = cameraRotation[_type];
        var lens = cameraValue[_type];
        if (Camera.Main is not { } camera)
            return;
        (camera.Owner.Position, camera.Owner.EulerAngles) = (position, rotation);
        camera.FieldOfView = lens.X;
        camera.Near = lens.Y;
        camera.Far = lens.Z;
    }

    /// <summary>Stores the current view of the main camera as view 0.</summary>
    public void SaveCamera()
    {
        if (Camera.Main is not { } camera)
            return;
        (cameraPos[0], cameraRotation[0]) = (camera.Owner.Position, camera.Owner.EulerAngles);
        cameraValue[0] = new Vector3(camera.FieldOfView, camera.Near, camera.Far);
    }

    /// <summary>Shakes the user interface; see <see cref="CameraShake.Shake"/>.</summary>
    public void VastelLotteryCamera_Shake(float shake, float shakeAngle) =>
        SceneObject.Find("Stage Camera")?.Get<CameraShake>()?.Shake(shake, shakeAngle);

    /// <summary>Does nothing; kept for the scripts that call it.</summary>
    public void initConfigs(SceneObject? root)
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
    }

    protected override void OnFirstFrame() => ChangeCamera(0);

    private static void LogStep(string? step)
    {
        if (step is not null)
            Log.Info($"-----------------------------MainCity----{step}------------------");
    }
}
