namespace Engine;

/// <summary>A component of a template: its class and the members that are set before its creation hook runs.</summary>
internal sealed record TemplateComponent(Type Type, IReadOnlyList<TemplateMember> Members)
{
    public Component Make() => (Component)Activator.CreateInstance(Type)!;

    public void Fill(Component component)
    {
        foreach (var member in Members)
        {
            try
            {
                member.Set(component);
            }
            catch (Exception failure)
            {
                Log.Failure($"{member.Name} of {component.Describe()}", failure.InnerException ?? failure);
            }
        }
    }
}
