namespace ContentBuilder;

/// <summary>Sources cannot be used. Each fault names the file, and the line where there are lines.</summary>
public sealed class FaultyContentException(IEnumerable<string> faults) : Exception(string.Join('\n', faults.Select(Locate).Distinct()))
{
    /// <summary>The path of an asset is that of its source, with another beginning.</summary>
    private static string Locate(string fault) => fault.StartsWith("Assets/") ? "content/" + fault["Assets/".Length..] : fault;
}
