using System.Xml.Linq;

namespace Engine;

/// <summary>
/// A set of screens, their parts and pictures, described by a file "package.xml". Items are found by the address
/// "ui://package/item"; an address is looked up when it is used, so packages may come in any order.
/// </summary>
public sealed class UiPackage
{
    internal const string Scheme = "ui://";

    private const string FileName = "package.xml";

    private readonly Dictionary<string, UiItem> items = [];
    private readonly List<Texture> atlases = [];
    private Bundle? bundle;

    private UiPackage(string id, string name) => (Id, Name) = (id, name);

    public string Id { get; }

    public string Name { get; }

    public IReadOnlyCollection<UiItem> Items => items.Values;

    private static Dictionary<string, UiPackage> All => Game.Current.Ui.Packages;

    private static Dictionary<string, Func<UiComponent>> Extensions => Game.Current.Ui.Extensions;

    /// <summary>Adds the package that a bundle holds. The bundle is closed together with it.</summary>
    public static UiPackage Add(Bundle bundle)
    {
        var path = bundle.Paths.First(p => p.EndsWith("/" + FileName, StringComparison.Ordinal));
        var folder = path[..^FileName.Length];
        var text = bundle.Load<TextAsset>(path)!.Text;
        var package = Add(text, $"{bundle.Name}/{FileName}", sheet => bundle.Load<Texture>(folder + sheet));
        package.bundle = bundle;
        return package;
    }

    /// <summary>
    /// Adds a package from the text of its description; <paramref name="file"/> is what faults in it are reported with, and
    /// <paramref name="findSheet"/> finds the textures that it names. One of the same id is replaced.
    /// </summary>
    public static UiPackage Add(string description, string file, Func<string, Texture?> findSheet) =>
        Add(XmlWithLocations.Parse(file, description), findSheet);

    /// <param name="root">An element read by <see cref="XmlWithLocations"/>.</param>
    public static UiPackage Add(XElement root, Func<string, Texture?> findSheet)
    {
        var package = new UiPackage(root.Required("id"), root.Required("name"));
        new UiPackageReader(package, findSheet).Read(root, package.items, package.atlases);
        Remove(package.Id);
        All[package.Id] = package;
        return package;
    }

    /// <summary>Harmless when there is no package of this id.</summary>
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

    /// <summary>The item at an address; null when no package has it.</summary>
    public static UiItem? FindItem(string address)
    {
        if (!address.StartsWith(Scheme, StringComparison.Ordinal))
            return null;
        var slash = address.IndexOf('/', Scheme.Length);
        return slash < 0 ? null : Find(address[Scheme.Length..slash])?.items.GetValueOrDefault(address[(slash + 1)..]);
    }

    public static UiTexture? FindTexture(string address) => FindItem(address)?.Image;

    /// <summary>Makes the components of an item as a class of the game's own.</summary>
    public static void Extend(string address, Func<UiComponent> create) => Extensions[address] = create;

    public static UiObject? Create(string package, string item) => Create(AddressOf(package, item));

    /// <summary>A new object from an item: a component with all its children, or a picture. Null, and logged, when there is none.</summary>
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
