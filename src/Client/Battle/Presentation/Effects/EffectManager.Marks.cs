using System.Collections;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// The two objects that are created for this soldier only: the aura of its troop, and the mark that its army type counters the enemy's.
/// </summary>
public sealed partial class EffectManager
{
    private const string RestraintPath = "Animation/effect/FX_UI_Restrain_CN";
    private const float RestraintSeconds = 1.25f;

    private SceneObject? auraMark, restraintMark;
    private bool isPlayRestraintEffect;

    /// <summary>Replaces the aura. An empty path or "0" keeps the current aura.</summary>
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

    /// <summary>Shows the counter mark above a leader, once in its life.</summary>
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
        EffectChildDelay.SetActiveAfter(obj, false, Yielders.GetWaitForSeconds(delay));

    private void RemoveEffect()
    {
        Game.Current.Objects.Destroy(auraMark);
        Game.Current.Objects.Destroy(restraintMark);
        (auraMark, restraintMark) = (null, null);
    }
}
