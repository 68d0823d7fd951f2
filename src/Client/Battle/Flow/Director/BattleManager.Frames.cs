/*
 * Gives scripts access to the deployment frames by name, slot number or troop id. It keeps no
 * state of its own: calls go to input.Frames, its table or the static DeploymentFrames helpers.
 * Overloads that take a slot number convert it to a frame name first, then do the same as those
 * that take a name.
 */
using System.Numerics;

namespace GameHost;

/// <summary>The frames of the deployment, as the scripts reach them.</summary>
public sealed partial class BattleManager
{
    private DeploymentFrameTable Table => input.Frames.Table;

    /// <summary>
    /// Writes this key only, so a troop that was listed under another frame stays there until that
    /// key changes too.
    /// </summary>
    public void SetEmbattleTable(string key, uint tid) => Table.Troops[key] = tid;

    /// <summary>
    /// An unknown key gives 0, just like a frame whose tid is 0.
    /// </summary>
    public uint GetEmbattleTable(string key) => Table.Troops.GetValueOrDefault(key);

    public string GetEmbattleKey(int tid) => Table.FrameOf((uint)tid);

    /// <summary>0 for a troop that stands on no frame.</summary>
    public int GetEmbattlePlaceID(int tid) => DeploymentFrames.SlotOf(GetEmbattleKey(tid));

    public Vector3 GetEmbattlePosition(int camp, int placeID) => GetEmbattlePosition(camp, DeploymentFrames.NameOf(placeID));

    public Vector3 GetEmbattlePosition(int camp, string embattleFramName) => input.Frames.PositionOf(camp, embattleFramName);

    public bool SetEmbattleTableStatus(int nIndex, bool iSelect) => Table.Select(DeploymentFrames.NameOf(nIndex), iSelect);

    public bool SetEmbattleTableStatus(string embattleFramName, bool iSelect) => Table.Select(embattleFramName, iSelect);

    /// <summary>Always false.</summary>
    public bool SetEmbattleTableStatus_Upate(string embattleFramName, bool iSelect, bool enable)
    {
        Table.Highlight(embattleFramName, iSelect, enable);
        return false;
    }

    /// <summary>Always true.</summary>
    public bool SetEmbattleTableEffect(string embattleFramName)
    {
        Table.PlayEffectOn(embattleFramName);
        return true;
    }
}
