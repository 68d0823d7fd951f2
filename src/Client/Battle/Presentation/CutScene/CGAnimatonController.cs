using Engine;

namespace GameHost;

/// <summary>
/// Part of a cut-scene's template, next to its animator. Handles the events of its clip, and can change the scene's ambient light.
/// </summary>
public sealed class CGAnimatonController : Component
{
    /// <summary>Ambient light of the scene before the cut-scene replaced it; null while it is not replaced.</summary>
    private Color? originalAmbient;

    public bool mNeedChangeAmbientColor;
    public Color mAmbientColor = Color.White;

    private static SceneEnvironment Environment => Game.Current.Rendering.Environment;

    /// <summary>Runs the event's text as a script. The clip is as trusted as the scripts: both come from the game's own bundles.</summary>
    public void OnCGAnimatorEndToLua(AnimationEvent clipEvent) => InstanceManager.Lua.DoString(clipEvent.Text ?? "");

    public void OnCGAnimationEndDestorySelf()
    {
        RestoreLight();
        BattleCGManager.Instance.DestoryCGPrefab();
    }

    internal void RestoreLight()
    {
        if (originalAmbient is { } own)
            (Environment.Ambient, originalAmbient) = (own, null);
    }

    protected override void OnFirstFrame()
    {
        if (mNeedChangeAmbientColor)
            (originalAmbient, Environment.Ambient) = (Environment.Ambient, mAmbientColor);
    }
}
