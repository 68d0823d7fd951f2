namespace Engine;

/// <summary>A named item of a package: an image or the description of a component.</summary>
public sealed class UiPackageItem
{
    internal UiPackageItem(UiPackage package, string name) => (Package, Name) = (package, name);

    public UiPackage Package { get; }

    public string Name { get; }

    public string Address => UiPackage.AddressOf(Package.Name, Name);

    public UiSprite? Image { get; internal init; }

    internal UiBlueprint? Blueprint { get; init; }
}
