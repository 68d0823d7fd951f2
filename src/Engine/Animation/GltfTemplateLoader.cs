using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Engine;

/// <summary>
/// Loads a binary glTF file as a template, ready for the scene or for other templates, and the model that it shows. If the extras of the
/// glTF scene name a "controller", the template has an animator with it.
/// </summary>
internal static class GltfTemplateLoader
{
    /// <summary>
    /// Settings that skip the validation of a model, which takes longer than loading it:
    /// the builder has validated every file that it packs.
    /// </summary>
    private static readonly ReadSettings Unchecked = new() { Validation = ValidationMode.Skip };

    /// <summary>
    /// Loads a binary glTF file. Returns two assets: a template of its objects, and the model that the template displays.
    /// </summary>
    /// <exception cref="InvalidDataException">The file is not a valid model.</exception>
    public static Asset[] Read(BundledAssetFile file)
    {
        try
        {
            var source = ModelRoot.ParseGLB(file.Bytes, Unchecked);
            var model = new GltfModelReader(file).Read(source);
            return [new Template(MakeTemplate(model, FindController(source, file))) { Name = file.Name }, model];
        }
        catch (Exception exception) when (exception is not InvalidDataException)
        {
            throw new InvalidDataException($"{file.Path}: {exception.Message}", exception);
        }
    }

    private static AnimatorController? FindController(ModelRoot source, BundledAssetFile file)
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
