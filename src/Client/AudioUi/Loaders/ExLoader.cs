using Engine;
using Lua;
using ResManager;

namespace GameHost;

/// <summary>
/// The game's image loader. Besides package items it loads sprites ("tex://"), files of the game ("clientpic://") and images from the web.
/// Of a package item it shows the version for the current language, if there is one.
/// </summary>
public sealed class ExLoader : UiImageOrComponentView
{
    public const string URL_PREFIX = "tex://";
    public const string I18N_PREFIX = "i18n";
    public const string URL_HTTPS = "https://";
    public const string URL_HTTP = "http://";
    public const string URL_CLIENTPIC = "clientpic://";

    /// <summary>Called when a download begins.</summary>
    public LuaFunction? StarDownFunc;

    /// <summary>Called in each frame of a download with its progress, from 0 to 99.</summary>
    public LuaFunction? DownFunc;

    /// <summary>Called when a download has ended, successfully or not.</summary>
    public LuaFunction? EndDownFunc;

    /// <summary>Called when a download has failed.</summary>
    public LuaFunction? ErrorDownFunc;

    private ExLoadCreateDownLoad? download;

    public string URL_ROOT { get; } = GameFolders.Data;

    /// <summary>Stops the download without calling any of the functions.</summary>
    public void StopDownImage()
    {
        if (download.Exists())
            download.StopDownLoadImage();
    }

    /// <summary>Reads an image file by its full path; null if it cannot be read.</summary>
    public Texture? GetNativeFile(string path) => UiImageFileCache.Read(path, p => File.Exists(p) ? FileUtils.Instance.ReadFile(p) : null);

    /// <summary>Reads an image from the game's resources; null if there is none or it cannot be read.</summary>
    public Texture? androidGetNativeFile(string path) => UiImageFileCache.Read(path, FileUtils.Instance.GetDataFromFile);

    protected override void LoadFromPackage(string itemURL)
    {
        if (UiPackage.FindItem(itemURL) is { } item && item.Name.StartsWith(I18N_PREFIX, StringComparison.Ordinal))
        {
            var name = item.Name.Replace(I18N_PREFIX, ResourceLoad.GetLanguageMark());
            var translated = ExUIPackage.CreateExtensionUrl(item.Package.Name, name);
            if (UiPackage.FindItem(translated) is not null)
                itemURL = translated;
        }
        base.LoadFromPackage(itemURL);
    }

    protected override void LoadExternal()
    {
        if (Url.Contains(URL_PREFIX))
            ShowSprite(Url.Replace(URL_PREFIX, ""));
        else if (Url.Contains(URL_CLIENTPIC))
            Show(UiImageFileCache.Get(Url.Replace(URL_CLIENTPIC, ""), androidGetNativeFile));
        else if (Url.Contains(URL_HTTPS) || Url.Contains(URL_HTTP))
            ShowFromWeb();
        else
            ReportLoadError();
    }

    protected override void FreeExternal(UiSprite sprite)
    {
        base.FreeExternal(sprite);
        if (sprite is { References: 0, OwnsTexture: true })
            UiImageFileCache.Release(sprite);
    }

    protected override void OnDisposed()
    {
        base.OnDisposed();
        StarDownFunc?.Dispose();
        DownFunc?.Dispose();
        EndDownFunc?.Dispose();
        ErrorDownFunc?.Dispose();
    }

    private void ShowSprite(string name)
    {
        if (name.Length > 0 && UiTextureManager.Instance.GetUiTexture(name) is { } sprite)
            Show(sprite);
        else
            ReportLoadError();
    }

    private void ReportLoadError()
    {
        Log.Error($"can not find : {Url}");
        OnExternalFailed();
    }

    private void Show(UiSprite? sprite)
    {
        if (sprite is null)
        {
            OnExternalFailed();
            return;
        }
        sprite.References++;
        OnExternalLoaded(sprite);
    }

    /// <summary>
    /// Shows the image at a web address: from its file if it was downloaded before, otherwise after downloading it. An invalid address is
    /// reported as an error.
    /// </summary>
    private void ShowFromWeb()
    {
        var file = FileUtils.Instance.GetHttpToLocalPath(Url);
        if (file.Length == 0)
            ReportLoadError();
        else if (File.Exists(file) && UiImageFileCache.Get(file, GetNativeFile) is { } known)
            Show(known);
        else
            DownLoad(file);
    }

    private void DownLoad(string file)
    {
        var address = Url;
        // A loader has at most one download: a new download replaces the old.
        StopDownImage();
        Game.Current.Objects.Destroy(download.Exists() ? download.Owner : null);
        download = new SceneObject(nameof(ExLoadCreateDownLoad)) { SurvivesSceneLoads = true }.Add<ExLoadCreateDownLoad>();
        StarDownFunc?.Notify();
        download.DownLoadImage(new ImageDownload(address, file), DownFunc, EndDownFunc, ErrorDownFunc, texture =>
        {
            if (this.Exists() && Url == address)
                Show(new UiSprite(texture));
        });
    }
}
