namespace Engine;

/// <summary>
/// A behaviour tree, read from a hand-written data file. A text is the class name of a task. A group is one of
/// <code>
/// { "sequence": [ … ] }        runs its children until one fails; starts at the first one in every tick
/// { "select": [ … ] }          runs its children until one does not fail; starts at the first one in every tick
/// { "steps": [ … ] }           a sequence that resumes at the running child
/// { "choose": [ … ] }          a selector that resumes at the running child
/// { "not": … }                 inverts success and failure
/// { "try": … }                 turns failure into success
/// { "task": "Name", "member": value, … }
/// </code>
/// </summary>
public sealed class BehaviourTreeAsset : Asset
{
    private readonly List<Func<BehaviourTask>> tasks = [];

    private BehaviourTreeAsset(DataFileNode data) => Root = ReadNode(data);

    internal BehaviourNode Root { get; }

    internal int CompositeCount { get; private set; }

    /// <summary>Reads a behaviour tree from the JSON text of a data file.</summary>
    /// <exception cref="DataFileFormatException">The tree is invalid, or names an unknown task.</exception>
    public static BehaviourTreeAsset Read(string file, byte[] utf8) => new(DataFileNode.Parse(file, utf8));

    internal BehaviourTask[] CreateTasks() => [.. tasks.Select(make => make())];

    private BehaviourNode ReadNode(DataFileNode data)
    {
        if (data.Kind == DataFileNodeKind.Text)
            return ReadTask(data, []);
        if (data.Kind != DataFileNodeKind.Group || data.Items.Count == 0)
            throw data.Error("expected a task or a group of tasks");
        var content = data.Items[0];
        if (content.Key == "task")
            return ReadTask(content, data.Items.Skip(1));
        if (data.Items.Count > 1)
            throw data.Items[1].Error($"\"{data.Items[1].Key}\" is not allowed next to \"{content.Key}\"");
        return content.Key switch
        {
            "sequence" => ReadComposite(content, BehaviourStatus.Success, resumesRunningChild: false),
            "select" => ReadComposite(content, BehaviourStatus.Failure, resumesRunningChild: false),
            "steps" => ReadComposite(content, BehaviourStatus.Success, resumesRunningChild: true),
            "choose" => ReadComposite(content, BehaviourStatus.Failure, resumesRunningChild: true),
            "not" => ReadDecorator(
                content, status => status == BehaviourStatus.Success ? BehaviourStatus.Failure : BehaviourStatus.Success),
            "try" => ReadDecorator(content, _ => BehaviourStatus.Success),
            _ => throw content.Error($"\"{content.Key}\" is not a kind of behaviour node"),
        };
    }

    private BehaviourComposite ReadComposite(DataFileNode data, BehaviourStatus continueStatus, bool resumesRunningChild) =>
        data.Kind == DataFileNodeKind.List
            ? new BehaviourComposite(CompositeCount++, [.. data.Items.Select(ReadNode)], continueStatus, resumesRunningChild)
            : throw data.Error($"\"{data.Key}\" must be a list");

    private BehaviourDecorator ReadDecorator(DataFileNode data, Func<BehaviourStatus, BehaviourStatus> change) =>
        new(ReadNode(data), change);

    private BehaviourLeaf ReadTask(DataFileNode name, IEnumerable<DataFileNode> values)
    {
        var type = SubclassByNameFinder<BehaviourTask>.Find(name.Text) ?? throw name.Error($"there is no behaviour task \"{name.Text}\"");
        (SettableMember Member, object? Value)[] members = [.. values.Select(v => (v.MemberFor(type), v.Read(v.MemberFor(type).Type)))];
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
