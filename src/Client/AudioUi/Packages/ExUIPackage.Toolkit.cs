using Engine;
using ResManager;

namespace GameHost;

public static partial class ExUIPackage
{
    /// <summary>Name of the interface package whose components have C# classes of their own.</summary>
    private const string ExtensionPackage = "Extension";

    /// <summary>
    /// Font families that the interface packages refer to, each with the font that replaces it.
    /// The language is appended to the font's name.
    /// </summary>
    internal static readonly (string Family, string Font)[] FontFamilies = [("H LT 57", "brelkanxi_"), ("H LT 57 c", "brelkancu_")];

    /// <summary>Sets up the interface toolkit with the game's fonts, colours and component classes.</summary>
    public static void InitUiToolkit()
    {
        ReloadUiFont();
        var ui = Game.Current.Ui;
        ui.ModalColor = new Color(0f, 0f, 0f, 0.5f);
        ui.CreateImageOrComponentView = () => new ExLoader();
        UiPackage.Extend(CreateExtensionUrl(ExtensionPackage, "3D模型UI容器"), () => new Ex3DHolder());
        UiPackage.Extend(CreateExtensionUrl(ExtensionPackage, "StretchingList"), () => new ExList());
        UiPackage.Extend(CreateExtensionUrl(ExtensionPackage, "Carousel"), () => new SweepList());
    }

    /// <summary>Loads the fonts of the current language.</summary>
    public static void ReloadUiFont()
    {
        var fonts = Game.Current.Ui.Fonts;
        fonts.Clear();
        CurrentState.Fonts.ForEach(ResourceLoad.UnloadResource);
        CurrentState.Fonts.Clear();
        var language = ResourceLoad.GetLanguageMark() is "zh_cn" or "zh_hk" or "cn_hk" ? "zh_cn" : "en";
        fonts.DefaultName = FontFamilies[0].Font + language;
        foreach (var (family, name) in FontFamilies)
        {
            if (ResourceLoad.LoadResource<Font>($"fonts/{name}{language}") is not { } font)
                continue;
            fonts.Register(font, family);
            CurrentState.Fonts.Add(font);
        }
    }
}
