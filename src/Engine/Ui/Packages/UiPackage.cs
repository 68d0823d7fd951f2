using System.Xml.Linq;

namespace Engine;

/// <summary>
/// A set of screens, components and images, described by a file "package.xml". Items have addresses of the form "ui://package/item", which
/// are resolved when they are used, so packages can be added in any order.
/// </summary>
public sealed class UiPackage
{
    internal const string Scheme = "ui://";

    private const string FileName = "package.xml";

    private readonly Dictionary<string, UiPackageItem> items = [];
    private readonly List<Texture> atlases = [];
    private AssetBundle? bundle;

    private UiPackage(string id, string name) => (Id, Name) = (id, name);

    public string Id { get; }

    public string Name { get; }

    public IReadOnlyCollection<UiPackageItem> Items => items.Values;

    private static Dictionary<string, UiPackage> All => Game.Current.Ui.Packages;

    private static Dictionary<string, Func<UiComponent>> Extensions => Game.Current.Ui.Extensions;

    /// <summary>Adds the package in a bundle. The bundle is closed when the package is removed.</summary>
    public static UiPackage Add(AssetBundle bundle)
    {
        var path = bundle.Paths.First(p => p.EndsWith("/" + FileName, StringComparison.Ordinal));
        var folder = path[..^FileName.Length];
        var text = bundle.Load<TextAsset>(path)!.Text;
        var package = Add(text, $"{bundle.Name}/{FileName}", sheet => bundle.Load<Texture>(folder + sheet));
        package.bundle = bundle;
        return package;
    }

    /// <summary>
    /// Adds a package from its XML description, replacing one with the same id. <paramref name="file"/> is the file name for error
    /// messages, <paramref name="findSheet"/> loads the textures that the package refers to.
    /// </summary>
    public static UiPackage Add(string description, string file, Func<string, Texture?> findSheet) =>
        Add(XmlWithLocations.Parse(file, description), findSheet);

    /// <param name="root">Root element, parsed by <see cref="XmlWithLocations"/>.</param>
    public static UiPackage Add(XElement root, Func<string, Texture?> findSheet)
    {
        var package = new UiPackage(root.Required("id"), root.Required("name"));
        new UiPackageXmlReader(package, findSheet).Read(root, package.items, package.atlases);
        Remove(package.Id);
        All[package.Id] = package;
        return package;
    }

    /// <summary>Removes the package with this id, if there is one.</summary>
    public static void Remove(string id)
    {
        if (!All.Remove(id, out var package))
            return;
        foreach (var sheet in package.atlases)
            Game.Current.Objects.Destroy(sheet);
        package.bundle?.Close();
    }

    public static void RemoveAll()
    {
        foreach (var id in All.Keys.ToArray())
            Remove(id);
    }

    public static UiPackage? Find(string name) => All.Values.FirstOrDefault(p => p.Name == name);

    public static string AddressOf(string package, string item) => $"{Scheme}{package}/{item}";

    /// <summary>Returns the package item with an address of the form "ui://package/item"; null if there is none.</summary>
    public static UiPackageItem? FindItem(string address)
    {
        if (!address.StartsWith(Scheme, StringComparison.Ordinal))
            return null;
        var slash = address.IndexOf('/', Scheme.Length);
        return slash < 0 ? null : Find(address[Scheme.Length..slash])?.items.GetValueOrDefault(address[(slash + 1)..]);
    }

    public static UiSprite? FindSprite(string address) => FindItem(address)?.Image;

    /// <summary>
    /// Registers a class of the game for a package item: <paramref name="create"/> then instantiates all components that are created from
    /// the item.
    /// </summary>
    public static void Extend(string address, Func<UiComponent> create) => Extensions[address] = create;

    public static UiObject? Create(string package, string item) => Create(AddressOf(package, item));

    /// <summary>
    /// Creates an object from an item: a component with all its children, or an image.
    /// If there is no such item, logs an error and returns null.
    /// </summary>
    public static UiObject? Create(string address)
    {
        var item = FindItem(address);
        if (item is null)
        {
            Log.Error($"There is no interface item {address}.");
            return null;
        }
        var created = item.Blueprint?.Build(Extensions.GetValueOrDefault(address)) ?? new UiImage { Icon = address };
        created.Address = address;
        return created;
    }
}
