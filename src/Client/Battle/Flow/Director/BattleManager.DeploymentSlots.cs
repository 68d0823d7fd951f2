using System.Numerics;

namespace GameHost;

/// <summary>Access to the deployment slots for scripts.</summary>
public sealed partial class BattleManager
{
    private DeploymentSlotBoard Board => input.DeploymentSlots.Board;

    public void SetEmbattleTable(string key, uint tid) => Board.Troops[key] = tid;

    public uint GetEmbattleTable(string key) => Board.Troops.GetValueOrDefault(key);

    public string GetEmbattleKey(int tid) => Board.FindSlotName((uint)tid);

    /// <summary>Number of the slot on which a troop stands; 0 for none.</summary>
    public int GetEmbattlePlaceID(int tid) => DeploymentSlots.SlotOf(GetEmbattleKey(tid));

    public Vector3 GetEmbattlePosition(int camp, int placeID) => GetEmbattlePosition(camp, DeploymentSlots.NameOf(placeID));

    public Vector3 GetEmbattlePosition(int camp, string embattleFramName) => input.DeploymentSlots.PositionOf(camp, embattleFramName);

    public bool SetEmbattleTableStatus(int nIndex, bool iSelect) => Board.Select(DeploymentSlots.NameOf(nIndex), iSelect);

    public bool SetEmbattleTableStatus(string embattleFramName, bool iSelect) => Board.Select(embattleFramName, iSelect);

    /// <summary>Changes the look of a slot temporarily. Always returns false.</summary>
    public bool SetEmbattleTableStatus_Upate(string embattleFramName, bool iSelect, bool enable)
    {
        Board.Highlight(embattleFramName, iSelect, enable);
        return false;
    }

    /// <summary>Plays the placement effect on a slot. Always returns true.</summary>
    public bool SetEmbattleTableEffect(string embattleFramName)
    {
        Board.PlayEffectOn(embattleFramName);
        return true;
    }
}
