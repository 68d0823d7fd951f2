namespace Engine;

/// <summary>Something a package holds under a name: a picture or the description of a component.</summary>
public sealed class UiItem
{
    internal UiItem(UiPackage package, string name) => (Package, Name) = (package, name);

    public UiPackage Package { get; }

    public string Name { get; }

    public string Address => UiPackage.AddressOf(Package.Name, Name);

    public UiTexture? Image { get; internal init; }

    internal UiBlueprint? Blueprint { get; init; }
}
