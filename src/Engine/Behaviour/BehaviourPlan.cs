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
    private readonly Func<BehaviourTree, BehaviourNode> make;

    private BehaviourPlan(Func<BehaviourTree, BehaviourNode> make) => this.make = make;

    /// <exception cref="DataException">The plan is faulty, or names a task that does not exist.</exception>
    public static BehaviourPlan Read(string file, byte[] utf8) => new(ReadNode(DataNode.Parse(file, utf8)));

    internal BehaviourNode MakeFor(BehaviourTree tree) => make(tree);

    private static Func<BehaviourTree, BehaviourNode> ReadNode(DataNode data)
    {
        if (data.Kind == DataKind.Text)
            return ReadTask(data, []);
        if (data.Kind != DataKind.Group || data.Items.Count == 0)
            throw data.Error("a task or a group of them is expected here");
        var content = data.Items[0];
        if (content.Key == "task")
            return ReadTask(content, data.Items.Skip(1));
        if (data.Items.Count > 1)
            throw data.Items[1].Error($"\"{data.Items[1].Key}\" has no place beside \"{content.Key}\"");
        return content.Key switch
        {
            "sequence" => ReadComposite(content, TreeStatus.Success, remembers: false),
            "select" => ReadComposite(content, TreeStatus.Failure, remembers: false),
            "steps" => ReadComposite(content, TreeStatus.Success, remembers: true),
            "choose" => ReadComposite(content, TreeStatus.Failure, remembers: true),
            "not" => ReadDecorator(content, status => status == TreeStatus.Success ? TreeStatus.Failure : TreeStatus.Success),
            "try" => ReadDecorator(content, _ => TreeStatus.Success),
            _ => throw content.Error($"a behaviour tree has no \"{content.Key}\""),
        };
    }

    private static Func<BehaviourTree, BehaviourNode> ReadComposite(DataNode data, TreeStatus goesOnWith, bool remembers)
    {
        if (data.Kind != DataKind.List)
            throw data.Error($"\"{data.Key}\" must be a list");
        Func<BehaviourTree, BehaviourNode>[] children = [.. data.Items.Select(ReadNode)];
        return tree =>
        {
            var nodes = new BehaviourNode[children.Length];
            var composite = new BehaviourComposite(nodes, goesOnWith, remembers); // first: nodes lie in memory as they are asked
            for (var i = 0; i < nodes.Length; i++)
                nodes[i] = children[i](tree);
            return composite;
        };
    }

    private static Func<BehaviourTree, BehaviourNode> ReadDecorator(DataNode data, Func<TreeStatus, TreeStatus> change)
    {
        var makeChild = ReadNode(data);
        return tree => new BehaviourDecorator(makeChild(tree), change);
    }

    private static Func<BehaviourTree, BehaviourNode> ReadTask(DataNode name, IEnumerable<DataNode> values)
    {
        var type = NamedTypes<BehaviourTask>.Find(name.Text) ?? throw name.Error($"there is no behaviour task \"{name.Text}\"");
        (DataMember Member, object? Value)[] members = [.. values.Select(v => (v.MemberFor(type), v.Read(v.MemberFor(type).Type)))];
        return tree =>
        {
            var task = (BehaviourTask)Activator.CreateInstance(type)!;
            foreach (var (member, value) in members)
                member.Set(task, value);
            tree.Tasks.Add(task);
            return task;
        };
    }
}
