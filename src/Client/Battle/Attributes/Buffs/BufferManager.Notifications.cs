using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Runs the rule of an effect and notifies the battlefield, the observers and the presentation.</summary>
public sealed partial class BufferManager
{
    /// <summary>Operation by which the presentation shows the visuals of a status effect.</summary>
    private const int Show = 0;

    /// <summary>Operation by which the presentation hides the visuals of a status effect.</summary>
    private const int Hide = 1;

    /// <summary>Operation by which the presentation restarts the visuals of a status effect.</summary>
    private const int Restart = 2;

    private void UpdateAttribute(BattleFightInfo_Attribute effect, AttributeEffectLifecycleEvent lifecycleEvent)
    {
        var context = new AttributeEffectEvent(mUnit, effect, lifecycleEvent);
        AttributeEffectRuleRegistry.Run(context);
        var keepsCount = lifecycleEvent is AttributeEffectLifecycleEvent.AppliedAsReplacement or AttributeEffectLifecycleEvent.AppliedOnce
            or AttributeEffectLifecycleEvent.Replaced;
        if (!keepsCount)
            Battlefield?.UpdateAttributeTypeCount((int)effect._attributeid, context.IsOn);
        var observers = mUnit.ObserveList;
        for (var i = 0; i < observers.Count; i++)
        {
            // An observer that has left the battlefield is no longer found when the effect ends, and stays in the list.
            if (Battlefield?.FindUnit_By_ID(observers[i].uID) == observers[i])
                observers[i].OnUpdateAttribute(mUnit, effect, reset: context.IsUndo ? 1 : 0, replace: keepsCount);
        }
    }

    /// <summary>
    /// Shows, hides or restarts the visuals of a status effect. Catches their errors, which must not leave the effect half applied.
    /// </summary>
    private void SetAttributeEffect(BattleFightInfo_Attribute effect, int operation)
    {
        if (mUnit.GetEffectManager() is not { } effectManager)
            return;
        var entry = effect.Definition;
        try
        {
            effectManager.RefershStateEffect(entry._effectStr, entry._effectBind, operation, mUnit.m_skipStatus);
            effectManager.RefershShaderEffect(entry._shaderStr, operation, mUnit.m_skipStatus);
        }
        catch (Exception exception)
        {
            Log.Failure($"attributeInfo.sid = {effect._sid}", exception);
        }
    }

    /// <summary>
    /// Plays the visual effect that an attribute entry defines for the start of its status effect.
    /// Not called if the status effect replaces another.
    /// </summary>
    private void PlayStartVisual(SattributeData entry)
    {
        if (entry._endMode is not (null or "null") && mUnit.GetEffectManager() is { } effectManager)
            StartRoutine(effectManager.PlayHitEffect(entry._endMode, entry._endModeDelay, entry._endModeBind, 0, Quaternion.Identity));
    }

    private void SetSequelaeEffect(BattleFightInfo_Sequelae effect, int operation) => mUnit.GetEffectManager()?.RefershStateEffect(
        effect.Definition._effectStr, effect.Definition._effectBind, operation, mUnit.m_skipStatus);
}
