/*
 * Holds one condition's progress, copied by Read from a JSON object into a new instance, field by
 * field under keys of the same names.
 */
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>The player's progress on a condition of a duty.</summary>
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
    /// <summary>
    /// Read takes this as a JSON node and converts it with Text(), unlike the other fields, which
    /// it requests directly as numbers or booleans.
    /// </summary>
    public string keyPrefix = "";
    public int ownerId;
    public int progress;
    /// <summary>
    /// Read does not set this or dataState, so they start as 0 and empty.
    /// </summary>
    public int arrayIndex;
    public string dataState = "";

    internal static ConditionData Read(JsonObject data) => new()
    {
        id = data.Required<int>("id"),
        baseId = data.Required<int>("baseId"),
        state = data.Required<int>("state"),
        tagTime = data.Required<int>("tagTime"),
        target = data.Required<int>("target"),
        isGuildTask = data.Required<bool>("isGuildTask"),
        belongTaskId = data.Required<int>("belongTaskId"),
        key = data.Required<int>("key"),
        keyPrefix = data.Required<JsonNode>("keyPrefix").Text(),
        ownerId = data.Required<int>("ownerId"),
        progress = data.Required<int>("progress"),
    };
}
