namespace Engine;

/// <summary>
/// A component of a template: its class, and the members that are set before <see cref="Component.OnCreate"/>. <paramref name="Prepare"/>
/// sets what is not in a data file.
/// </summary>
internal sealed record TemplateComponent(Type Type, IReadOnlyList<TemplateMember> Members, Action<Component>? Prepare = null)
{
    public Component Make() => (Component)Activator.CreateInstance(Type)!;

    public void SetMembers(Component component)
    {
        Prepare?.Invoke(component);
        foreach (var member in Members)
        {
            try
            {
                member.Set(component);
            }
            catch (Exception exception)
            {
                Log.Failure($"{member.Name} of {component.Describe()}", exception.InnerException ?? exception);
            }
        }
    }
}
