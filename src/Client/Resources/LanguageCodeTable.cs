namespace ResManager;

/// <summary>The names of each language: its key for texts and images, the prefix of its files, and its name in the text tables.</summary>
internal static class LanguageCodeTable
{
    private static readonly Dictionary<LanguageType, (string TextKey, string FilePrefix, string TextTableName)> Names = new()
    {
        [LanguageType.Zh_cn] = ("zh_cn", "cha", "chinese"),
        [LanguageType.En] = ("en", "eng", "english"),
        [LanguageType.Vietnam] = ("vietnam", "vie", "vietnam"),
        [LanguageType.Arab] = ("arab", "ara", "arab"),
        [LanguageType.Spain] = ("spain", "spa", "spain"),
        [LanguageType.Germany] = ("germany", "ger", "germany"),
        [LanguageType.France] = ("france", "fra", "france"),
        [LanguageType.Russia] = ("russia", "rus", "russia"),
        [LanguageType.CN_HK] = ("cn_hk", "cha", "chinese"),
    };

    static LanguageCodeTable()
    {
        for (var number = 1; number <= 10; number++)
            Names[LanguageType.Lan1 + number - 1] = ($"Lan{number}", $"l{number}", $"Lan{number}");
    }

    /// <summary>
    /// Returns two names of a language: the key for its texts and images, such as "zh_cn", and the prefix of its files, such as "cha". Both
    /// are empty for an unknown language.
    /// </summary>
    public static (string TextKey, string FilePrefix) NamesFor(LanguageType language) =>
        Names.TryGetValue(language, out var names) ? (names.TextKey, names.FilePrefix) : ("", "");

    /// <summary>
    /// Returns the name, such as "chinese", that the text tables use for the language whose files have this prefix. Empty if there is none.
    /// </summary>
    public static string TextTableNameOf(string? filePrefix) =>
        Names.Values.FirstOrDefault(n => n.FilePrefix == filePrefix).TextTableName ?? "";
}
