namespace Engine;

/// <summary>Something is wrong in a data file; the message begins with the file and the line.</summary>
public sealed class DataFormatException(string file, int line, string problem) : Exception($"{file}({line}): {problem}");
