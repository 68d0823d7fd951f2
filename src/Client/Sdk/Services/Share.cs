/*
 * Hands each kind of shared content to its own native function and keeps no state. No method
 * returns a result, so a caller learns nothing here about whether sharing worked.
 */
namespace Vrk;

/// <summary>Shares texts, images and links through the platform. Scenes and share types are numbers defined by the platform.</summary>
public sealed class Share
{
    public void Prepare() => NativeSdk.Call("CSharePrepare");

    public void ShareText(string text, int scene) => NativeSdk.Call("CShareShareText", text, scene);

    /// <summary>
    /// Seven strings in a row, so the compiler cannot catch a swapped pair. The thumbnail comes
    /// second here, but after the title in the methods for links, music and video.
    /// </summary>
    public void ShareImage(
        string shareImage, string thumbImage, string tagName, string description, string title, string messageExt, string action,
        int scene, int shareType) =>
        NativeSdk.Call("CShareShareImage", shareImage, thumbImage, tagName, description, title, messageExt, action, scene, shareType);

    public void ShareMusicURL(string musicURL, string dataURL, string description, string title, string thumbImage, int scene) =>
        NativeSdk.Call("CShareShareMusicURL", musicURL, dataURL, description, title, thumbImage, scene);

    public void ShareVideoURL(string videoURL, string description, string title, string thumbImage, int scene) =>
        NativeSdk.Call("CShareShareVideoURL", videoURL, description, title, thumbImage, scene);

    /// <summary>
    /// The description comes before the title, as in the other methods that take both.
    /// </summary>
    public void ShareLinkURL(string urlstring, string tagName, string description, string title, string thumbImage, int scene) =>
        NativeSdk.Call("CShareShareLinkURL", urlstring, tagName, description, title, thumbImage, scene);
}
