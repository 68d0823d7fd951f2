namespace Engine;

/// <summary>
/// A behaviour tree as a person writes it down. A text is a task by its class name; a group is one of
/// <code>
/// { "sequence": [ … ] }        until one fails; asks the earlier ones again in every tick
/// { "select": [ … ] }          until one does not fail; asks the earlier ones again in every tick
/// { "steps": [ … ] }           a sequence that goes on where it is
/// { "choose": [ … ] }          a selection that stays with its choice
/// { "not": … }                 success for failure, failure for success
/// { "try": … }                 success in any case
/// { "task": "Name", "member": value, … }
/// </code>
/// </summary>
public sealed class BehaviourPlan : Asset
{
    private readonly List<Func<BehaviourTask>> tasks = [];

    private BehaviourPlan(DataNode data) => Root = ReadNode(data);

    internal BehaviourNode Root { get; }

    internal int Composites { get; private set; }

    /// <exception cref="DataFormatException">The plan is faulty, or names a task that does not exist.</exception>
    public static BehaviourPlan Read(string file, byte[] utf8) => new(DataNode.Parse(file, utf8));

    internal BehaviourTask[] CreateTasks() => [.. tasks.Select(make => make())];

    private BehaviourNode ReadNode(DataNode data)
    {
        if (data.Kind == DataNodeKind.Text)
            return ReadTask(data, []);
        if (data.Kind != DataNodeKind.Group || data.Items.Count == 0)
            throw data.Error("a task or a group of them is expected here");
        var content = data.Items[0];
        if (content.Key == "task")
            return ReadTask(content, data.Items.Skip(1));
        if (data.Items.Count > 1)
            throw data.Items[1].Error($"\"{data.Items[1].Key}\" has no place beside \"{content.Key}\"");
        return content.Key switch
        {
            "sequence" => ReadComposite(content, BehaviourStatus.Success, resumesRunningChild: false),
            "select" => ReadComposite(content, BehaviourStatus.Failure, resumesRunningChild: false),
            "steps" => ReadComposite(content, BehaviourStatus.Success, resumesRunningChild: true),
            "choose" => ReadComposite(content, BehaviourStatus.Failure, resumesRunningChild: true),
            "not" => ReadDecorator(content, status =>
            status == BehaviourStatus.Success ? BehaviourStatus.Failure : BehaviourStatus.Success),
            "try" => ReadDecorator(content, _ => BehaviourStatus.Success),
            _ => throw content.Error($"a behaviour tree has no \"{content.Key}\""),
        };
    }

    private BehaviourComposite ReadComposite(DataNode data, BehaviourStatus continueStatus, bool resumesRunningChild) =>
        data.Kind == DataNodeKind.List
        ? new BehaviourComposite(Composites++, [.. data.Items.Select(ReadNode)], continueStatus, resumesRunningChild)
        : throw data.Error($"\"{data.Key}\" must be a list");

    private BehaviourDecorator ReadDecorator(DataNode data, Func<BehaviourStatus, BehaviourStatus> change) => new(ReadNode(data), change);

    private BehaviourLeaf ReadTask(DataNode name, IEnumerable<DataNode> values)
    {
        var type = TypeRegistry<BehaviourTask>.Find(name.Text) ?? throw name.Error($"there is no behaviour task \"{name.Text}\"");
        (DataMember Member, object? Value)[] members = [.. values.Select(v => (v.MemberFor(type), v.Read(v.MemberFor(type).Type)))];
        tasks.Add(() =>
        {
            var task = (BehaviourTask)Activator.CreateInstance(type)!;
            foreach (var (member, value) in members)
                member.Set(task, value);
            return task;
        });
        return new BehaviourLeaf(tasks.Count - 1);
    }
}
