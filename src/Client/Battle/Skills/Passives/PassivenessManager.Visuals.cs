using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The visuals shown on a soldier while a passive skill is active.</summary>
public sealed partial class PassivenessManager
{
    private readonly Dictionary<string, SceneObject> visuals = [];

    /// <summary>
    /// Shows or hides the visual effect of a passive skill. Called for each of its results: the first that is switched on shows the visual
    /// effect, and the first that is switched off hides it.
    /// </summary>
    public void Mark_Unit_Skill_Passiveness_Flag(int psid, bool on)
    {
        if (PassivityContainsKey(psid) is not { _effectMode: var name } passive || !name.IsResourceName()
            || !passive._effectPath.IsResourceName())
            return;
        if (on && passive._enable && !unit.m_skipStatus && !visuals.ContainsKey(name))
            ShowVisual(name, (ROLE_EFFECT_BIND)passive._effectBind);
        else if (!on && visuals.Remove(name, out var visual))
            ReleaseVisual(name, visual);
    }

    private void ShowVisual(string name, ROLE_EFFECT_BIND bind)
    {
        if (BattlePrefabManager.Instance.GetBattlePoolObject(name) is not { } visual)
            return;
        visual.Parent = unit.GetBind(bind) ?? Owner;
        visual.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        visuals[name] = visual;
    }

    private void HideAllVisuals()
    {
        foreach (var (name, visual) in visuals)
            ReleaseVisual(name, visual);
        visuals.Clear();
    }

    private static void ReleaseVisual(string name, SceneObject visual)
    {
        if (visual.Exists())
            BattlePrefabManager.Instance.ReturnBattleObjectToPool(name, visual, false);
    }
}
