using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// The two objects that are made for this soldier alone: the aura of his troop, and the sign that he has the better of his enemy.
/// </summary>
public sealed partial class EffectManager
{
    private const string RestraintPath = "Animation/effect/FX_UI_Restrain_CN";
    private const float RestraintSeconds = 1.25f;

    private SceneObject? auraMark, restraintMark;
    private bool isPlayRestraintEffect;

    /// <summary>No path, or "0", leaves the aura as it is.</summary>
    public void InitAuraEffectInfo(string? auraPath)
    {
        if (auraPath is null or "" or CommonString.ZERONUMBER_Name)
            return;
        Game.Current.Objects.Destroy(auraMark);
        if ((auraMark = ResourceLoad.LoadPrefab(auraPath)) is not { } aura)
            return;
        AttachEffect(aura, WholeModel);
        aura.Scale = SoldierScale;
    }

    /// <summary>Over the head of a leader, once in his life.</summary>
    public void ShowProfessionalRestraintEffect()
    {
        if (isPlayRestraintEffect || IsSkipped || !unit.Exists() || unit.m_leader < 1)
            return;
        isPlayRestraintEffect = true;
        if ((restraintMark = ResourceLoad.LoadPrefab(RestraintPath)) is not { } marker)
            return;
        AttachEffect(marker, (int)ROLE_EFFECT_BIND.Head);
        StartRoutine(ObjInactiveDelay(RestraintSeconds, marker));
    }

    private static IEnumerator ObjInactiveDelay(float delay, SceneObject obj) =>
        EffectChildDelay.Switch(obj, false, Yielders.GetWaitForSeconds(delay));

    private void RemoveEffect()
    {
        Game.Current.Objects.Destroy(auraMark);
        Game.Current.Objects.Destroy(restraintMark);
        (auraMark, restraintMark) = (null, null);
    }
}
