namespace Engine;

/// <summary>The fonts that texts ask for by family.</summary>
public sealed class UiFonts
{
    private readonly Dictionary<string, Font> families = [];

    /// <summary>Name of the font, or of the family, for texts of an unknown family.</summary>
    public string DefaultName { get; set; } = "";

    internal GlyphAtlas Atlas { get; } = new();

    /// <summary>Counts changes, so that texts know when to lay themselves out anew.</summary>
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

    /// <summary>The font of a family, else the default, else any. Null when there is none at all.</summary>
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
