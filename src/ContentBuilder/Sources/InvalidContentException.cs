namespace ContentBuilder;

/// <summary>Sources cannot be used. Each error names the file, and the line where there are lines.</summary>
public sealed class InvalidContentException(IEnumerable<string> errors) : Exception(string.Join('\n', errors.Select(Locate).Distinct()))
{
    /// <summary>The path of an asset is that of its source, with another beginning.</summary>
    private static string Locate(string error) => error.StartsWith("Assets/") ? "content/" + error["Assets/".Length..] : error;
}
