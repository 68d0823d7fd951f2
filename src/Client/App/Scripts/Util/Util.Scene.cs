using Engine;

namespace GameHost;

/// <summary>Functions for the scene tree.</summary>
public static partial class Util
{
    /// <summary>The object at a path "a/b" below this one; null if there is none.</summary>
    public static SceneObject? Child(SceneObject go, string path) => go.Child(path);

    public static T? Get<T>(SceneObject? go, string path) where T : Component => go?.Child(path)?.Get<T>();

    /// <summary>Adds a component, replacing all others of this type on the object.</summary>
    public static T? Add<T>(SceneObject? go) where T : Component, new()
    {
        if (go is null)
            return null;
        foreach (var old in go.Components.OfType<T>())
            Game.Current.Objects.Destroy(old);
        return go.Add<T>();
    }

    /// <summary>Puts the object and all its descendants on a render layer.</summary>
    public static void SetAllLayer(SceneObject go, int layer)
    {
        foreach (var below in go.Subtree())
            below.Layer = layer;
    }
}
