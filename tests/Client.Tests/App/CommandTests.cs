/*
 * Checks how the controller routes a message by its name: a registered command runs instead of the
 * views, and a view that asked for the same name hears it once that command is removed.
 * Registrations live in the shared Controller instance, so each step of a test builds on the calls
 * before it.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class CommandTests : HeadlessGame
{
    [Fact]
    public void Messages_go_to_their_command_or_else_to_the_views()
    {
        var view = Host.Add<Hearing>();
        Controller.Instance.RegisterViewCommand(view, "both", "view", "view", "dropped");
        Controller.Instance.RegisterCommand<Mark>("both");
        // A name that was never registered may be passed along; "dropped" is still removed, which
        // is why it is missing from Received below.
        Controller.Instance.RemoveViewCommand(view, "dropped", "never there");
        var both = new Message("both");
        Controller.Instance.ExecuteCommand(both);
        Controller.Instance.ExecuteCommand(new Message("view", 5));
        Controller.Instance.ExecuteCommand(new Message("dropped"));
        Assert.Equal("Notification Name: both\nBody:marked\nType:null", both.ToString());
        Assert.Equal(["view"], view.Received);
        Controller.Instance.RemoveCommand("both");
        Controller.Instance.ExecuteCommand(both);
        Assert.Equal(["view", "both"], view.Received);
    }

    [Fact]
    public void Update_messages_are_shown_on_screen_in_debug_mode()
    {
        new SceneObject("GlobalGenerator");
        Controller.Instance.ExecuteCommand(new Message(NotiConst.START_UP));
        Controller.Instance.ExecuteCommand(new Message(NotiConst.UPDATE_PROGRESS, "12 kb/s"));
        Controller.Instance.ExecuteCommand(new Message(NotiConst.UPDATE_PROGRESS));
        // The last child still shows the first text, so the message without a body put nothing
        // after it.
        Assert.Equal("12 kb/s", Game.Ui.Children[^1].Text);
    }

    private sealed class Mark : ControllerCommand
    {
        public override void Execute(Message message) => message.Body = "marked";
    }

    private sealed class Hearing : View
    {
        public List<string> Received { get; } = [];

        public override void OnMessage(Message message) => Received.Add(message.Name);
    }
}
