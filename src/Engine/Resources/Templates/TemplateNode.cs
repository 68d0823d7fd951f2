using System.Numerics;

namespace Engine;

/// <summary>What a template says of one object.</summary>
internal sealed class TemplateNode
{
    public string Name { get; set; } = "";

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    public bool Active { get; set; } = true;

    /// <summary>Paths inside the tree begin here.</summary>
    public bool IsRoot { get; set; }

    public List<TemplateComponent> Components { get; init; } = [];

    public List<TemplateNode> Children { get; init; } = [];

    /// <summary>A node of its own with the same parts, for a template that stands inside another one.</summary>
    public TemplateNode Copy() => new()
    {
        Name = Name,
        Position = Position,
        Rotation = Rotation,
        Scale = Scale,
        Layer = Layer,
        Tag = Tag,
        Active = Active,
        IsRoot = IsRoot,
        Components = [.. Components],
        Children = [.. Children],
    };
}
