using Engine;

namespace GameHost;

/// <summary>Reads the texts by which skills rise with their levels; each only once, since many soldiers have the same skill.</summary>
internal sealed class LevelUpTextParser<TChange>(Func<LevelUpEntry, TChange?> read) where TChange : class
{
    private readonly Dictionary<string, TChange[]> parsed = [];

    /// <summary>The changes in the order of the text. An entry that cannot be read is logged and left out.</summary>
    public TChange[] this[string text]
    {
        get
        {
            if (!parsed.TryGetValue(text, out var changes))
                parsed[text] = changes = [.. text.Split('&', StringSplitOptions.TrimEntries).Select(Read).OfType<TChange>()];
            return changes;
        }
    }

    private TChange? Read(string entry)
    {
        try
        {
            return read(new LevelUpEntry(entry));
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            Log.Error($"A skill cannot rise by \"{entry}\": {exception.Message}");
            return null;
        }
    }
}
