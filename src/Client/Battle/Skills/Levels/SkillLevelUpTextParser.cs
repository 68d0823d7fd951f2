using Engine;

namespace GameHost;

/// <summary>Parses the level-up texts of skills. The results are cached, since many soldiers have the same skills.</summary>
internal sealed class SkillLevelUpTextParser<TChange>(Func<SkillLevelUpChangeReader, TChange?> read) where TChange : class
{
    private readonly Dictionary<string, TChange[]> parsed = [];

    /// <summary>The changes in the order of the text. Invalid entries are logged and skipped.</summary>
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
            return read(new SkillLevelUpChangeReader(entry));
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            Log.Error($"Ignored the level-up entry \"{entry}\" of a skill: {exception.Message}");
            return null;
        }
    }
}
