using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

public sealed partial class UpdateLoadingManager
{
    private const int TextItem = 1;

    /// <summary>Maximum number of news items from the server that are shown. Further ones are ignored.</summary>
    private const int MaxNewsItems = 30;

    /// <summary>Maximum number of characters in a text of the news. Longer texts are cut off.</summary>
    private const int MaxTextLength = 3000;

    /// <summary>Shows the news from the account server in the update window until the player presses the button.</summary>
    /// <param name="showsProgress">Whether a progress bar replaces the button when it is pressed, because the update follows.</param>
    public void InitUpdateInfoFrame(bool showsProgress, string strTopTitle, string strBtn, Action sureCall)
    {
        if (updateWnd?.Content is not { } content)
            return;
        Select("Ctrl_IsShowUpdateInfo", 1);
        content.Child("Txt_Title")?.Text = strTopTitle;
        content.Child("Btn_LeftPage")?.Clicked = _ => ChangePage(-1);
        content.Child("Btn_RightPage")?.Clicked = _ => ChangePage(1);
        content.Child("Btn_GotoUpdate")?.Text = strBtn;
        content.Child("Btn_GotoUpdate")?.Clicked = _ =>
        {
            Select("Ctrl_IsUpdate", showsProgress ? 1 : 0);
            sureCall();
        };
        if (content.Child<UiList>("List_UpdateItems") is not { } list)
            return;
        list.RemoveItems();
        foreach (var news in ReadNews())
            Fill(list.AddItem() as UiComponent, news);
        list.Scroller!.Ended = OnRefreshArrowState;
        OnRefreshArrowState();
    }

    private static IEnumerable<JsonObject> ReadNews()
    {
        try
        {
            var news = JsonText.Parse(InstanceManager.Url.GetServerDataValue("version_info")) as JsonObject;
            return (news?["updateItemList"] as JsonArray ?? []).OfType<JsonObject>().Take(MaxNewsItems);
        }
        catch (JsonException)
        {
            // Without news the screen still has its title and its button.
            return [];
        }
    }

    private static void Fill(UiComponent? item, JsonObject news)
    {
        var isText = news["type"].Text() == TextItem.ToString();
        item?.Controller("Ctrl_Type")?.SelectedIndex = isText ? 1 : 0;
        if (isText)
            item?.Child("Text_Show")?.Text = Shorten(news["text"].Text());
        else
            item?.Child("Image_Show")?.Icon = news["image"].Text();
    }

    private static string Shorten(string text) => text.Length > MaxTextLength ? text[..MaxTextLength] + "…" : text;

    private void ChangePage(int offset)
    {
        if (updateWnd?.Content?.Child<UiList>("List_UpdateItems") is { } list)
            list.ScrollTo(Math.Clamp(list.FirstInView + offset, 0, Math.Max(0, list.ItemCount - 1)));
    }

    private void OnRefreshArrowState()
    {
        if (updateWnd?.Content is not { } content || content.Child<UiList>("List_UpdateItems") is not { } list)
            return;
        content.Child("Btn_LeftPage")?.Visible = list.FirstInView > 0;
        content.Child("Btn_RightPage")?.Visible = list.FirstInView < list.ItemCount - 1;
    }

    private void Select(string controller, int page) => updateWnd?.Content?.Controller(controller)?.SelectedIndex = page;
}
