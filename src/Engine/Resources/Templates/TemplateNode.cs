/*
 * Holds the values of one object and links it to its parent and children, forming the tree that is
 * filled from data files and walked to create instances.
 */
using System.Numerics;

namespace Engine;

/// <summary>Description of one object of a template.</summary>
internal sealed class TemplateNode
{
    private readonly List<TemplateNode> children = [];

    public string Name { get; set; } = "";

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    public bool Active { get; set; } = true;

    public List<TemplateComponent> Components { get; } = [];

    public TemplateNode? Parent { get; private set; }

    public IReadOnlyList<TemplateNode> Children => children;

    public void Add(TemplateNode child)
    {
        // Paths with ".." climb through this link, so children must be added here.
        child.Parent = this;
        children.Add(child);
    }

    /// <summary>Copies the subtree, for a template that is nested in another one. Components are shared.</summary>
    public TemplateNode Copy()
    {
        var copy = new TemplateNode
        {
            Name = Name,
            Position = Position,
            Rotation = Rotation,
            Scale = Scale,
            Layer = Layer,
            Tag = Tag,
            Active = Active,
        };
        // The list is the copy's own, so components added to it later do not reach the source
        // template.
        copy.Components.AddRange(Components);
        // Adding through the copy makes it the parent; the copied root itself has none until added
        // somewhere.
        foreach (var child in children)
            copy.Add(child.Copy());
        return copy;
    }
}
