using System.Numerics;

namespace Engine;

/// <summary>
/// Reads hand-written templates. An object is a group with any of "name", "position", "rotation" (degrees), "scale", "layer", "tag",
/// "active", "components" and "children". "template" starts from another template, to which the other values are added: a child with the
/// name of an existing child is merged into it. If "template" is a list, the components and children of all further templates are added to
/// the first. A component is a group with its "class" and values for its members.
/// </summary>
internal sealed class TemplateReader(BundledAssetFile file)
{
    private readonly List<(TemplateMemberValue Member, TemplateNode Owner)> members = [];

    public static Template ReadTemplate(BundledAssetFile file)
    {
        var root = new TemplateReader(file).ReadTrees([DataFileNode.Parse(file.Path, file.Bytes)])[0];
        root.Name = file.Name;
        return new Template(root);
    }

    /// <summary>Reads the descriptions of root objects, each with its components and all its descendants.</summary>
    /// <exception cref="DataFileFormatException">An object, a component class or a reference is invalid.</exception>
    public TemplateNode[] ReadTrees(IEnumerable<DataFileNode> roots)
    {
        TemplateNode[] trees = [.. roots.Select(r => ReadNode(r, layer: 0))];
        foreach (var (value, owner) in members)
            value.Check(owner);
        return trees;
    }

    private TemplateNode ReadNode(DataFileNode data, int layer, TemplateNode? inherited = null)
    {
        if (data.Kind != DataFileNodeKind.Group)
            throw data.Error("an object in { } is expected here");
        var node = inherited ?? (data.Find("template") is { } inner ? ReadNestedTemplate(inner) : new TemplateNode { Layer = layer });
        foreach (var item in data.Items)
            ReadMember(node, item);
        foreach (var component in data.Find("components")?.Items ?? [])
            node.Components.Add(ReadComponent(component, node));
        var known = node.Children.ToArray();
        foreach (var child in data.Find("children")?.Items ?? [])
        {
            var same = known.FirstOrDefault(k => k.Name == child.Find("name")?.Text);
            var read = ReadNode(child, node.Layer, same);
            if (same is null)
                node.Add(read);
        }
        return node;
    }

    private TemplateNode ReadNestedTemplate(DataFileNode references)
    {
        if (references.Kind != DataFileNodeKind.List)
            return CopyReferencedTree(references);
        var node = CopyReferencedTree(references.Items.FirstOrDefault() ?? throw references.Error("a template is expected here"));
        foreach (var addition in references.Items.Skip(1).Select(CopyReferencedTree))
        {
            node.Components.AddRange(addition.Components);
            foreach (var child in addition.Children)
                node.Add(child);
        }
        return node;
    }

    private TemplateNode CopyReferencedTree(DataFileNode reference) =>
        file.Find(reference.Text, typeof(Template)) is Template template
            ? template.Root.Copy()
            : throw reference.Error($"there is no template \"{reference.Text}\", or it contains this one");

    private TemplateComponent ReadComponent(DataFileNode data, TemplateNode owner)
    {
        var name = data["class"].Text;
        var type = SubclassByNameFinder<Component>.Find(name) ?? throw data["class"].Error($"there is no component class \"{name}\"");
        var own = data.Items.Where(i => i.Key != "class").Select(i => new TemplateMemberValue(type, i, file)).ToArray();
        members.AddRange(own.Select(m => (m, owner)));
        return new TemplateComponent(type, own);
    }

    private static void ReadMember(TemplateNode node, DataFileNode item)
    {
        switch (item.Key)
        {
            case "name":
                node.Name = item.Text;
                break;
            case "position":
                node.Position = item.Read<Vector3>();
                break;
            case "rotation":
                node.Rotation = item.Read<Quaternion>();
                break;
            case "scale":
                node.Scale = item.Kind == DataFileNodeKind.Number ? new Vector3(item.Number) : item.Read<Vector3>();
                break;
            case "layer":
                node.Layer = item.Integer is >= 0 and < 32 ? item.Integer : throw item.Error("a layer is 0 to 31");
                break;
            case "tag":
                node.Tag = item.Text;
                break;
            case "active":
                node.Active = item.Flag;
                break;
            case "template" or "components" or "children":
                break;
            default:
                throw item.Error($"an object has no \"{item.Key}\"");
        }
    }
}
