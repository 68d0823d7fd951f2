/*
 * Between creation and destruction, keeps one label in the game's interface, whose text comes from
 * messages that the controller passes on when no command is registered for their name.
 */
using Engine;

namespace GameHost;

/// <summary>Displays the last message of the update on the screen, for developers.</summary>
public sealed class AppView : View
{
    private static readonly string[] HandledMessages =
        [NotiConst.UPDATE_MESSAGE, NotiConst.UPDATE_EXTRACT, NotiConst.UPDATE_DOWNLOAD, NotiConst.UPDATE_PROGRESS];

    private readonly UiText label = new();

    /// <summary>
    /// A message without a body leaves the previous text.
    /// </summary>
    public override void OnMessage(Message message) => label.Text = message.Body?.ToString() ?? label.Text;

    protected override void OnCreate()
    {
        Controller.Instance.RegisterViewCommand(this, HandledMessages);
        Game.Current.Ui.Add(label);
    }

    protected override void OnDestroyed()
    {
        // Without this, the controller would still pass messages to the destroyed view.
        Controller.Instance.RemoveViewCommand(this, HandledMessages);
        Game.Current.Ui.Remove(label);
    }
}
