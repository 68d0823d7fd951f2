using System.Text;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>A match of a pattern in a source file.</summary>
internal sealed record SourceTextMatch(SourceFile File, int Line, Match Match)
{
    public string Location => $"{File.DisplayPath}({Line})";
}

/// <summary>Searches the text of sources, without their comments, to find the lines that errors refer to.</summary>
internal sealed class SourceTextSearch(IEnumerable<SourceFile> sources)
{
    private readonly (SourceFile File, string Text)[] files = [.. sources.Select(source => (source, WithoutComments(source)))];

    public IEnumerable<SourceTextMatch> Find(string pattern) =>
        from file in files
        from match in Regex.Matches(file.Text, pattern)
        select new SourceTextMatch(file.File, file.Text.AsSpan(0, match.Index).Count('\n') + 1, match);

    public static string WithoutComments(SourceFile source) => Regex.Replace(
        source.ReadText(),
        source.Extension == ".lua" ? @"(?<text>""(\\.|[^""\\\n])*"")|--\[(?<level>=*)\[[\s\S]*?\]\k<level>\]|--.*" : "(?s)<!--.*?-->",
        found => found.Groups["text"].Success ? found.Value : new string('\n', found.ValueSpan.Count('\n')));
}
