/*
 * Separates resource loading from where the resources are stored; ContentFolderResourceBackend
 * implements it over a plain folder.
 */
using Engine;

namespace ResManager;

/// <summary>The backend of <see cref="ResourceLoad"/>, where these operations are documented.</summary>
internal interface IResourceBackend
{
    SceneObject? LoadPrefab(string name);

    Asset? Load(string name, Type type);

    Asset? LoadFor(SceneObject owner, string name, Type type);

    Sprite? LoadAtlasSprite(string name);

    TextAsset? LoadText(string name, bool release);

    IEnumerable<string> NamesIn(string folder);

    void Unload(Asset asset);

    bool Contains(string name);

    /// <summary>
    /// An implementation may ignore the options: the content folder one disregards wholeBundles and
    /// keep, since it unloads nothing.
    /// </summary>
    void Preload(IEnumerable<string> names, bool wholeBundles, string taskName, Action? doneCall, bool keep);

    void StopPreload(string taskName);

    /// <summary>Unloads all resources.</summary>
    void Reset();
}
