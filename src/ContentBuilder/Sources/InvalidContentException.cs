namespace ContentBuilder;

/// <summary>The content has errors. The message has one line for each, with the file and, if known, the line.</summary>
public sealed class InvalidContentException(IEnumerable<string> errors)
    : Exception(string.Join('\n', errors.Select(ToSourcePath).Distinct()))
{
    /// <summary>
    /// Replaces the path of an asset at the start of an error message with that of its source, which differs only in the first folder.
    /// </summary>
    private static string ToSourcePath(string error) => error.StartsWith("Assets/") ? "content/" + error["Assets/".Length..] : error;
}
