namespace ResManager;

/// <summary>What the languages are called in texts, in file names and in the tables of texts.</summary>
internal static class LanguageNames
{
    private static readonly Dictionary<LanguageType, (string Mark, string Suffix, string Text)> Names = new()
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

    static LanguageNames()
    {
        for (var number = 1; number <= 10; number++)
            Names[LanguageType.Lan1 + number - 1] = ($"Lan{number}", $"l{number}", $"Lan{number}");
    }

    /// <summary>Empty texts for a language that there is not.</summary>
    public static (string Mark, string Suffix) NamesFor(LanguageType language) =>
        Names.TryGetValue(language, out var names) ? (names.Mark, names.Suffix) : ("", "");

    public static string TextOf(string? suffix) => Names.Values.FirstOrDefault(n => n.Suffix == suffix).Text ?? "";
}
