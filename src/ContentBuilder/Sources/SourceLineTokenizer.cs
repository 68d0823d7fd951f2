using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder;

/// <summary>Reads the words and numbers of a line of a text source from left to right.</summary>
internal sealed partial class SourceLineTokenizer(string location, int number, string[] words)
{
    private int next;

    public bool IsAtEnd => next == words.Length;

    /// <summary>Returns a tokenizer for each line of a text that is not empty. A "#" before a space begins a comment.</summary>
    public static IEnumerable<SourceLineTokenizer> ReadAll(string location, string text) => text.Split('\n')
        .Select(line => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(word => word != "#"))
        .Select((words, i) => new SourceLineTokenizer(location, i + 1, [.. words]))
        .Where(tokenizer => !tokenizer.IsAtEnd);

    /// <summary>The file and the line, as error messages show them.</summary>
    public string Location => $"{location}({number})";

    public DataFileFormatException Error(string problem) => new(location, number, problem);

    /// <summary>
    /// Reads and returns the next word. At the end of the line, throws an error that describes the missing word as
    /// <paramref name="meaning"/>.
    /// </summary>
    public string Word(string meaning) => IsAtEnd ? throw Error($"expected {meaning}, but the line ends") : words[next++];

    /// <summary>Skips the next word and returns true if it equals <paramref name="word"/>; otherwise returns false.</summary>
    public bool TryConsume(string word)
    {
        if (IsAtEnd || words[next] != word)
            return false;
        next++;
        return true;
    }

    public bool HasNumber => !IsAtEnd && TryNumber(words[next], out _);

    /// <summary>
    /// Reads a colour and returns it as it is written: a name or hexadecimal digits. Both can have a prefix and a suffix, as in
    /// "team#ffffff" and "gold/40".
    /// </summary>
    public string Color(string meaning)
    {
        var word = Word(meaning);
        return !word.Contains('#') || HexColor().IsMatch(word) ? word : throw Error($"\"{word}\" is not a colour; write \"#rrggbb\"");
    }

    public float Number(string meaning)
    {
        var word = Word(meaning);
        return TryNumber(word, out var value) ? value : throw Error($"expected {meaning}, not \"{word}\"");
    }

    public float PositiveNumber(string meaning) =>
        Number(meaning) is > 0f and var value ? value : throw Error($"{meaning} must be greater than 0");

    public Vector3 Vector(string meaning) => new(Number(meaning), Number(meaning), Number(meaning));

    /// <summary>
    /// Reads all numbers up to the next word, and returns them in groups of <paramref name="size"/> numbers. Throws an error if the last
    /// group is incomplete.
    /// </summary>
    public List<float[]> NumberGroups(int size, string meaning)
    {
        var groups = new List<float[]>();
        while (HasNumber)
            groups.Add([.. Enumerable.Range(0, size).Select(_ => Number(meaning))]);
        return groups;
    }

    /// <summary>Throws an error if the line has words that were not read.</summary>
    public void ExpectEnd()
    {
        if (!IsAtEnd)
            throw Error($"unexpected \"{words[next]}\"");
    }

    [GeneratedRegex("#([0-9a-fA-F]{2}){3,4}(/|$)")]
    private static partial Regex HexColor();

    private static bool TryNumber(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
