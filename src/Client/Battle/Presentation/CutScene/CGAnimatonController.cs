using Engine;

namespace GameHost;

/// <summary>
/// On the template of a cut-scene, beside its animator: answers the events of its clip, and may give it a light of its own.
/// </summary>
public sealed class CGAnimatonController : Component
{
    /// <summary>The scene's own light, while the cut-scene has another.</summary>
    private Color? defaultColor;

    public bool mNeedChangeAmbientColor;
    public Color mAmbientColor = Color.White;

    private static SceneEnvironment Environment => Game.Current.RenderList.Environment;

    /// <summary>Runs the event's text as a script. It comes in the game's own bundles, as the scripts do.</summary>
    public void OnCGAnimatorEndToLua(AnimationEvent sent) => InstanceManager.Lua.DoString(sent.Text ?? "");

    public void OnCGAnimationEndDestorySelf()
    {
        RestoreLight();
        BattleCGManager.Instance.DestoryCGPrefab();
    }

    internal void RestoreLight()
    {
        if (defaultColor is { } own)
            (Environment.Ambient, defaultColor) = (own, null);
    }

    protected override void OnFirstFrame()
    {
        if (mNeedChangeAmbientColor)
            (defaultColor, Environment.Ambient) = (Environment.Ambient, mAmbientColor);
    }
}
