using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Carries an effect out, and tells the battlefield, the observers and the presentation of it.</summary>
public sealed partial class BufferManager
{
    // What the presentation is to do with the looks of an effect.
    private const int Show = 0;
    private const int Hide = 1;
    private const int Restart = 2;

    private void UpdateAttribute(BattleFightInfo_Attribute effect, EffectEvent what)
    {
        var context = new EffectContext(mUnit, effect, what);
        EffectRules.Run(context);
        var keepsCount = what is EffectEvent.AppliedAsReplacement or EffectEvent.AppliedOnce or EffectEvent.Replaced;
        if (!keepsCount)
            Battlefield?.UpdateAttributeTypeCount((int)effect._attributeid, context.IsOn);
        var observers = mUnit.ObserveList;
        for (var i = 0; i < observers.Count; i++)
        {
            // One who has left the battlefield cannot be found by the effect's end, and stays listed.
            if (Battlefield?.FindUnit_By_ID(observers[i].uID) == observers[i])
                observers[i].OnUpdateAttribute(mUnit, effect, reset: context.IsUndo ? 1 : 0, replace: keepsCount);
        }
    }

    /// <summary>A look that fails must not leave the effect half admitted.</summary>
    private void SetAttributeEffect(BattleFightInfo_Attribute effect, int operation)
    {
        if (mUnit.GetEffectManager() is not { } looks)
            return;
        var entry = effect.Entry;
        try
        {
            looks.RefershStateEffect(entry._effectStr, entry._effectBind, operation, mUnit.m_skipStatus);
            looks.RefershShaderEffect(entry._shaderStr, operation, mUnit.m_skipStatus);
        }
        catch (Exception exception)
        {
            Log.Failure($"attributeInfo.sid = {effect._sid}", exception);
        }
    }

    /// <summary>An effect begins with it, unless it takes the place of another.</summary>
    private void Flash(SattributeData entry)
    {
        if (entry._endMode is not (null or "null") && mUnit.GetEffectManager() is { } looks)
            StartRoutine(looks.PlayHitEffect(entry._endMode, entry._endModeDelay, entry._endModeBind, 0, Quaternion.Identity));
    }

    private void SetSequelaeEffect(BattleFightInfo_Sequelae effect, int operation) =>
        mUnit.GetEffectManager()?.RefershStateEffect(effect.Entry._effectStr, effect.Entry._effectBind, operation, mUnit.m_skipStatus);
}
