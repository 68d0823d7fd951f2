using System.Text;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>Sources as people have written them, without their comments: for finding the line on which something stands.</summary>
internal sealed class SourceText(IEnumerable<SourceFile> sources)
{
    private readonly (SourceFile File, string Text)[] files = [.. sources.Select(source => (source, WithoutComments(source)))];

    /// <summary>Each match with its place, "content/lua/Main.lua(12)".</summary>
    public IEnumerable<(string Place, Match Match)> Find(string pattern) =>
        from file in files
        from match in Regex.Matches(file.Text, pattern)
        select ($"{file.File.Place}({file.Text.AsSpan(0, match.Index).Count('\n') + 1})", match);

    private static string WithoutComments(SourceFile source) => Regex.Replace(
        Encoding.UTF8.GetString(source.Read()),
        source.Extension == ".lua" ? @"(?<text>""(\\.|[^""\\\n])*"")|--.*" : "(?s)<!--.*?-->",
        found => found.Groups["text"].Success ? found.Value : new string('\n', found.ValueSpan.Count('\n')));
}
