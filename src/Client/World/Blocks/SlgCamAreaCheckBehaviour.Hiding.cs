using System.Globalization;
using Engine;

namespace GameHost;

// Squares of the ground that scripts have cleared. The objects on them are hidden, even if their block is loaded later.
public sealed partial class SlgCamAreaCheckBehaviour
{
    private readonly HashSet<string> hideDic = [];
    private readonly Dictionary<string, List<SceneObject>> allObjectDic = [];

    /// <summary>Registers an object that is hidden together with the square <paramref name="key"/>, such as "12|-3".</summary>
    public void InsertIsoObject(string key, SceneObject go)
    {
        if (!allObjectDic.TryGetValue(key, out var sceneObjects))
            allObjectDic[key] = sceneObjects = [];
        sceneObjects.Add(go);
        go.Active = !hideDic.Contains(key);
    }

    public void RemoveIsoObject(string key, SceneObject go) => allObjectDic.GetValueOrDefault(key)?.Remove(go);

    /// <summary>Permanently hides the objects on the square at the point (x, z).</summary>
    public void HideObjInPosition(float x, float y)
    {
        var key = CellKey(x, y);
        if (hideDic.Add(key))
            allObjectDic.GetValueOrDefault(key)?.ForEach(static sceneObject => sceneObject.Active = false);
    }

    internal static string CellKey(float x, float z) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)MathF.Floor(x)}|{(int)MathF.Floor(z)}");
}
