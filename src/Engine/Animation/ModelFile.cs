using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Engine;

/// <summary>
/// A binary glTF file gives a template, ready to be put into the scene or into other templates, and the model that it shows. When
/// the extras of its scene name a "controller", the template has an animator that follows it.
/// </summary>
internal static class ModelFile
{
    /// <summary>Checking a file takes longer than reading it, and the builder has checked all that it has packed.</summary>
    private static readonly ReadSettings Unchecked = new() { Validation = ValidationMode.Skip };

    /// <exception cref="InvalidDataException">The file is no model.</exception>
    public static Asset[] Read(AssetFile file)
    {
        try
        {
            var source = ModelRoot.ParseGLB(file.Bytes, Unchecked);
            var model = new ModelReader(file).Read(source);
            return [new Template(MakeTemplate(model, FindController(source, file))) { Name = file.Name }, model];
        }
        catch (Exception exception) when (exception is not InvalidDataException)
        {
            throw new InvalidDataException($"{file.Path}: {exception.Message}", exception);
        }
    }

    private static AnimatorController? FindController(ModelRoot source, AssetFile file)
    {
        if (source.DefaultScene.Extras?["controller"]?.GetValue<string>() is not { } path)
            return null;
        return (AnimatorController?)file.Find(path, typeof(AnimatorController))
            ?? throw new InvalidDataException($"there is no animator controller \"{path}\"");
    }

    private static TemplateNode MakeTemplate(Model model, AnimatorController? controller)
    {
        var root = new TemplateNode { Name = model.Name };
        var nodes = new List<TemplateNode>();
        foreach (var node in model.Nodes)
        {
            var rest = node.Rest;
            nodes.Add(new TemplateNode { Name = node.Name, Position = rest.Position, Rotation = rest.Rotation, Scale = rest.Scale });
            (node.Parent < 0 ? root : nodes[node.Parent]).Add(nodes[^1]);
        }
        root.Components.Add(new TemplateComponent(typeof(ModelRenderer), [], c => ((ModelRenderer)c).Model = model));
        if (controller is not null)
            root.Components.Add(new TemplateComponent(typeof(Animator), [], c => ((Animator)c).Controller = controller));
        return root;
    }
}
