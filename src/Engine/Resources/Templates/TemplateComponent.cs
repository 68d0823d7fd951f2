namespace Engine;

/// <summary>
/// A component of a template: its class, and the members that are set before <see cref="Component.OnCreate"/>. <paramref name="Prepare"/>
/// sets what is not in a data file.
/// </summary>
internal sealed record TemplateComponent(Type Type, IReadOnlyList<TemplateMemberValue> Members, Action<Component>? Prepare = null)
{
    public Component Make() => (Component)Activator.CreateInstance(Type)!;

    public void SetMembers(Component component)
    {
        Prepare?.Invoke(component);
        foreach (var value in Members)
        {
            try
            {
                value.Set(component);
            }
            catch (Exception exception)
            {
                Log.Failure($"{value.Name} of {component.Describe()}", exception.InnerException ?? exception);
            }
        }
    }
}
