namespace Engine;

/// <summary>An error in a data file. The message begins with the file and the line.</summary>
public sealed class DataFileFormatException(string file, int line, string problem) : Exception($"{file}({line}): {problem}");
