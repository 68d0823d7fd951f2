using System.Text.Json.Serialization;

namespace ContentBuilder;

/// <summary>An object of a template to be written as JSON: its own members, its components and its children.</summary>
internal sealed class VisualEffectTemplateNode
{
    [JsonPropertyName("components")]
    public List<Dictionary<string, object>> Components { get; } = [];

    [JsonPropertyName("children")]
    public List<VisualEffectTemplateNode> Children { get; } = [];

    [JsonExtensionData]
    public Dictionary<string, object> Members { get; } = [];

    /// <summary>Adds a component. Returns its members, which the caller fills.</summary>
    public Dictionary<string, object> Add(string componentClass)
    {
        Components.Add(new Dictionary<string, object> { ["class"] = componentClass });
        return Components[^1];
    }

    public VisualEffectTemplateNode AddChild(string name)
    {
        Children.Add(new VisualEffectTemplateNode { Members = { ["name"] = name + Children.Count } });
        return Children[^1];
    }
}
