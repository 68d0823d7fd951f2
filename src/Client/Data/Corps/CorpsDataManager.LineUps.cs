namespace GameHost;

/// <summary>Line-ups: assigns troops to frames of the formation.</summary>
public sealed partial class CorpsDataManager
{
    private const int LineUps = 6;
    private const int Frames = 12;

    private readonly Dictionary<int, Dictionary<string, uint>> lineUps = [];

    public void AddEmbattleData(int index, int slot, uint tid) => AddEmbattleDataByKey(index, FrameName(slot), tid);

    public void AddEmbattleDataByKey(int index, string frame, uint tid)
    {
        if (!lineUps.TryGetValue(index, out var lineUp))
            lineUps[index] = lineUp = [];
        lineUp[frame] = tid;
    }

    public Dictionary<string, uint>? GetEmbatData(int index) => lineUps.GetValueOrDefault(index);

    /// <summary>Returns the troop id in a frame of a line-up; 0 if the frame is empty.</summary>
    public uint GetEmbatDataTid(int index, string frame) => GetEmbatData(index)?.GetValueOrDefault(frame) ?? 0;

    private static string FrameName(int slot) => $"{CommonString.EmbattleFrame_Name}{slot:00}";

    private void InitEmbattleTable()
    {
        for (var index = 0; index < LineUps; index++)
            for (var slot = 1; slot <= Frames; slot++)
                AddEmbattleData(index, slot, 0);
    }
}
