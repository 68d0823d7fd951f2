using System.Text;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Where a pattern was found in a source.</summary>
internal sealed record SourceMatch(SourceFile File, int Line, Match Match)
{
    public string Place => $"{File.Place}({Line})";
}

/// <summary>Sources as people have written them, without their comments: for finding the line on which something stands.</summary>
internal sealed class SourceSearch(IEnumerable<SourceFile> sources)
{
    private readonly (SourceFile File, string Text)[] files = [.. sources.Select(source => (source, WithoutComments(source)))];

    public IEnumerable<SourceMatch> Find(string pattern) =>
        from file in files
        from match in Regex.Matches(file.Text, pattern)
        select new SourceMatch(file.File, file.Text.AsSpan(0, match.Index).Count('\n') + 1, match);

    public static string WithoutComments(SourceFile source) => Regex.Replace(
        Encoding.UTF8.GetString(source.Read()),
        source.Extension == ".lua" ? @"(?<text>""(\\.|[^""\\\n])*"")|--.*" : "(?s)<!--.*?-->",
        found => found.Groups["text"].Success ? found.Value : new string('\n', found.ValueSpan.Count('\n')));
}
