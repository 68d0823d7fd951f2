using System.Globalization;
using Engine;

namespace GameHost;

// Squares of the ground that the scripts have cleared: what grows there is hidden, whenever its block is loaded.
public sealed partial class SlgCamAreaCheckBehaviour
{
    private readonly HashSet<string> hideDic = [];
    private readonly Dictionary<string, List<SceneObject>> allObjectDic = [];

    /// <summary>Lets an object be hidden with the square <paramref name="key"/>, such as "12|-3".</summary>
    public void InsertIsoObject(string key, SceneObject go)
    {
        if (!allObjectDic.TryGetValue(key, out var sceneObjects))
            allObjectDic[key] = sceneObjects = [];
        sceneObjects.Add(go);
        go.Active = !hideDic.Contains(key);
    }

    public void RemoveIsoObject(string key, SceneObject go) => allObjectDic.GetValueOrDefault(key)?.Remove(go);

    /// <summary>Clears the square around the point (x, z), for good.</summary>
    public void HideObjInPosition(float x, float y)
    {
        var key = CellKey(x, y);
        if (hideDic.Add(key))
            allObjectDic.GetValueOrDefault(key)?.ForEach(static sceneObject => sceneObject.Active = false);
    }

    internal static string CellKey(float x, float z) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)MathF.Floor(x)}|{(int)MathF.Floor(z)}");
}
