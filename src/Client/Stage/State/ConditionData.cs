using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>How things stand with one condition of a duty.</summary>
public sealed class ConditionData
{
    public int id;
    public int baseId;

    /// <summary>A <see cref="ConditionState"/>.</summary>
    public int state;

    public int tagTime;
    public int target;
    public bool isGuildTask;
    public int belongTaskId;
    public int key;
    public string keyPrefix = "";
    public int ownerId;
    public int progress;
    public int arrayIndex;
    public string dataState = "";

    internal static ConditionData Read(JsonObject told) => new()
    {
        id = told.Required<int>("id"),
        baseId = told.Required<int>("baseId"),
        state = told.Required<int>("state"),
        tagTime = told.Required<int>("tagTime"),
        target = told.Required<int>("target"),
        isGuildTask = told.Required<bool>("isGuildTask"),
        belongTaskId = told.Required<int>("belongTaskId"),
        key = told.Required<int>("key"),
        keyPrefix = told.Required<JsonNode>("keyPrefix").Text(),
        ownerId = told.Required<int>("ownerId"),
        progress = told.Required<int>("progress"),
    };
}
