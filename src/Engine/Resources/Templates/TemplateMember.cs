namespace Engine;

/// <summary>
/// The value of a component's member. Plain values and assets are read once and shared by all instances; lists, records and
/// references inside the tree are made anew for each.
/// </summary>
internal sealed class TemplateMember
{
    private readonly DataMember member;
    private readonly Func<SceneObject, object?> valueFor;

    public TemplateMember(Type component, string name, Func<SceneObject, object?> valueFor) =>
        (Name, member, this.valueFor) = (name, DataMember.Find(component, name)!, valueFor);

    public TemplateMember(Type component, DataNode data, AssetFile file)
    {
        Name = data.Key;
        member = data.MemberFor(component);
        var shared = IsShared(member.Type) ? data.Read(member.Type, file.Find) : null;
        valueFor = IsShared(member.Type) ? _ => shared : root => data.Read(member.Type, (value, type) => Find(value, type, root, file));
    }

    public string Name { get; }

    public void Set(Component component, SceneObject root) => member.Set(component, valueFor(root));

    private static bool IsShared(Type type) => type.IsValueType || type == typeof(string) || type.IsAssignableTo(typeof(Asset));

    private static EngineObject? Find(DataNode value, Type type, SceneObject root, AssetFile file)
    {
        if (type.IsAssignableTo(typeof(Asset)))
            return file.Find(value, type);
        var found = root.Child(value.Text) ?? throw value.Error($"there is no \"{value.Text}\" in \"{root.Name}\"");
        if (type == typeof(SceneObject))
            return found;
        return found.Get(type) ?? throw value.Error($"\"{value.Text}\" has no {type.Name}");
    }
}
