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

    /// <summary>Shows it without the flash with which an effect begins: it has taken the place of another.</summary>
    private const int ShowInPlace = 3;

    /// <summary>With <paramref name="replace"/> the battlefield's count stays: one effect takes another's place, or is done once.</summary>
    private void UpdateAttribute(BattleFightInfo_Attribute effect, bool isUndo, bool replace, bool endsWithAll = false)
    {
        EffectRules.Run(new EffectChange(mUnit, effect, isUndo), isUndo && replace, endsWithAll);
        if (!replace)
            Battlefield?.UpdateAttributeTypeCount((int)effect._attributeid, !isUndo);
        var observers = mUnit.ObserveList;
        for (var i = 0; i < observers.Count; i++)
        {
            // One who has left the battlefield cannot be found by the effect's end, and stays listed.
            if (Battlefield?.FindUnit_By_ID(observers[i].uID) == observers[i])
                observers[i].OnUpdateAttribute(mUnit, effect, isUndo ? 1 : 0, replace);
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
            var shown = operation == ShowInPlace ? Show : operation;
            looks.RefershStateEffect(entry._effectStr, entry._effectBind, shown, mUnit.m_skipStatus);
            looks.RefershShaderEffect(entry._shaderStr, shown, mUnit.m_skipStatus);
            if (operation == Show && entry._endMode is not (null or "null"))
                StartRoutine(looks.PlayHitEffect(entry._endMode, entry._endModeDelay, entry._endModeBind, 0, Quaternion.Identity));
        }
        catch (Exception failure)
        {
            Log.Failure($"attributeInfo.sid = {effect._sid}", failure);
        }
    }

    private void SetSequelaeEffect(BattleFightInfo_Sequelae effect, int operation) =>
        mUnit.GetEffectManager()?.RefershStateEffect(effect.Entry._effectStr, effect.Entry._effectBind, operation, mUnit.m_skipStatus);
}
