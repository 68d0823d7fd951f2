/*
 * Empty extension methods let calls for sounds, effects and panels compile and do nothing. C#
 * binds to them only while the manager has no applicable instance method, so one whose parameters
 * do not fit a call leaves that call silently without effect.
 */
namespace GameHost;

/// <summary>Stands in for the presentation until it is there; its own methods then take precedence.</summary>
internal static class Looks
{
    public static void OnAnimatorSoundStop3D(this UnitSoundManager self, int sid) { }
    public static void StopAllActionEventEffect(this EffectManager self) { }
    public static void StopAllEarlyWarningEffect(this EffectManager self) { }
    public static void ShowProfessionalRestraintEffect(this EffectManager self) { }
    public static void RefershStateEffect(this EffectManager self, string? name, int bind, int operation, bool skip) { }
    public static void RefershShaderEffect(this EffectManager self, string? name, int operation, bool skip) { }
    /// <summary>
    /// The yield break makes this an iterator, so callers get an enumerator that ends on its first
    /// step, not null.
    /// </summary>
    public static System.Collections.IEnumerator PlayHitEffect(this EffectManager self, string a, float b, int c, int d, System.Numerics.Quaternion e) { yield break; }
    public static void HideUiPanel(this UIPanelManager self, float delay) { }
    public static void ShowUiPanel(this UIPanelManager self, bool skip) { }
}
