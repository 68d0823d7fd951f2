using Engine;

namespace GameHost;

/// <summary>
/// Dispatches each message to the command registered for its name or, if there is none, to all views registered for it. Main thread only.
/// </summary>
public sealed class Controller
{
    private static readonly PerGame<Controller> Current = new(() => new Controller());

    private readonly Dictionary<string, Func<ControllerCommand>> commandMap = [];
    private readonly Dictionary<View, List<string>> viewCmdMap = [];

    private Controller() => RegisterCommand<StartUpCommand>(NotiConst.START_UP);

    public static Controller Instance => Current.Value;

    /// <summary>Sets the command for a name, replacing any earlier command.</summary>
    public void RegisterCommand<T>(string name) where T : ControllerCommand, new() => commandMap[name] = () => new T();

    public void RemoveCommand(string name) => commandMap.Remove(name);

    public bool HasCommand(string name) => commandMap.ContainsKey(name);

    public void RegisterViewCommand(View view, params ReadOnlySpan<string> names)
    {
        if (!viewCmdMap.TryGetValue(view, out var registered))
            viewCmdMap[view] = registered = [];
        foreach (var name in names)
            if (!registered.Contains(name))
                registered.Add(name);
    }

    public void RemoveViewCommand(View view, params ReadOnlySpan<string> names)
    {
        if (viewCmdMap.TryGetValue(view, out var registered))
            foreach (var name in names)
                registered.Remove(name);
    }

    public void ExecuteCommand(Message message)
    {
        if (commandMap.TryGetValue(message.Name, out var make))
        {
            make().Execute(message);
            return;
        }
        foreach (var (view, _) in viewCmdMap.Where(v => v.Value.Contains(message.Name)).ToArray())
            view.OnMessage(message);
    }
}
