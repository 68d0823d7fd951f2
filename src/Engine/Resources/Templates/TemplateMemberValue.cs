namespace Engine;

/// <summary>
/// Value of a component's member. Simple values, arrays of them and assets are read once for all instances. Lists, objects and references
/// inside the template are created for each instance.
/// </summary>
internal sealed class TemplateMemberValue
{
    private readonly SettableMember member;
    private readonly DataFileNode data;
    private readonly BundledAssetFile file;
    private readonly bool isShared;
    private readonly object? shared;

    public TemplateMemberValue(Type component, DataFileNode data, BundledAssetFile file)
    {
        (this.data, this.file) = (data, file);
        member = data.MemberFor(component);
        isShared = member.Type.IsValueType || member.Type == typeof(string) || IsAsset(member.Type);
        isShared |= member.Type.GetElementType() is { IsValueType: true };
        shared = isShared ? data.Read(member.Type, file.Find) : null;
    }

    public string Name => data.Key;

    /// <summary>
    /// Checks, when the template is loaded, that all objects and components to which the value
    /// refers exist, so that creating instances cannot fail later. A missing asset is only logged.
    /// </summary>
    /// <exception cref="DataFileFormatException">A reference inside the template cannot be resolved.</exception>
    public void Check(TemplateNode owner)
    {
        if (!isShared)
            data.Read(member.Type, (value, type) => IsAsset(type) ? file.Find(value, type) : Check(value, type, owner));
    }

    public void Set(Component component) =>
        member.Set(component, isShared ? (shared as Array)?.Clone() ?? shared : ReadValueFor(component));

    private object? ReadValueFor(Component component) => data.Read(member.Type, (value, type) => Find(value, type, component.Owner));

    private static bool IsAsset(Type type) => type.IsAssignableTo(typeof(Asset));

    private static EngineObject? Check(DataFileNode value, Type type, TemplateNode owner)
    {
        var found = RelativeObjectPathResolver.Resolve(owner, value.Text)
            ?? throw value.Error($"\"{value.Key}\": there is no object \"{value.Text}\"");
        return type == typeof(SceneObject) || found.Components.Any(c => c.Type.IsAssignableTo(type))
            ? null
            : throw value.Error($"\"{value.Key}\": the object \"{value.Text}\" has no {type.Name}");
    }

    private EngineObject? Find(DataFileNode value, Type type, SceneObject owner)
    {
        if (IsAsset(type))
            return file.Find(value.Text, type);
        var found = RelativeObjectPathResolver.Resolve(owner, value.Text)!;
        return type == typeof(SceneObject) ? found : found.Get(type);
    }
}
