namespace Engine;

/// <summary>The fonts of the interface, by family name.</summary>
public sealed class UiFonts
{
    private readonly Dictionary<string, Font> families = [];

    /// <summary>Name of the font that is used for texts whose font family is not registered.</summary>
    public string DefaultName { get; set; } = "";

    internal GlyphAtlas Atlas { get; } = new();

    /// <summary>Changes whenever a font is registered or removed, so that texts notice it and update their layout.</summary>
    internal int Version { get; private set; }

    public void Clear()
    {
        families.Clear();
        Version++;
    }

    public void Register(Font font, string family)
    {
        families[family] = font;
        Version++;
    }

    /// <summary>
    /// Returns the font that is registered for a family. If there is none, returns the default font or else any other; null if there are no
    /// fonts at all.
    /// </summary>
    internal Font? Find(string family)
    {
        if (families.TryGetValue(family, out var font) || families.TryGetValue(DefaultName, out font))
            return font;
        foreach (var (_, other) in families)
            if (font is null || other.Name == DefaultName)
                font = other;
        return font;
    }
}
