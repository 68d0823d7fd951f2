using System.Globalization;
using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>One line of a source made of words and numbers, read from left to right.</summary>
internal sealed class SourceLine(string location, int number, string[] words)
{
    private int next;

    public bool IsAtEnd => next == words.Length;

    /// <summary>The lines of a text that say something; "#" at the start of a word begins a note, but for colours.</summary>
    public static IEnumerable<SourceLine> ReadAll(string location, string text) => text.Split('\n')
        .Select((line, i) => new SourceLine(location, i + 1, [.. line
            .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(word => word != "#")]))
        .Where(line => !line.IsAtEnd);

    public DataFormatException Error(string problem) => new(location, number, problem);

    public string Word(string meaning) => IsAtEnd ? throw Error($"{meaning} is missing") : words[next++];

    /// <summary>Takes the next word if it is this one.</summary>
    public bool TryConsume(string word)
    {
        if (IsAtEnd || words[next] != word)
            return false;
        next++;
        return true;
    }

    public bool HasNumber => !IsAtEnd && TryNumber(words[next], out _);

    public float Number(string meaning)
    {
        var word = Word(meaning);
        return TryNumber(word, out var value) ? value : throw Error($"\"{word}\" stands where {meaning} is expected");
    }

    public Vector3 Vector(string meaning) => new(Number(meaning), Number(meaning), Number(meaning));

    /// <summary>The numbers up to the next word, in groups of <paramref name="size"/>.</summary>
    public List<float[]> Groups(int size, string meaning)
    {
        var groups = new List<float[]>();
        while (HasNumber)
            groups.Add([.. Enumerable.Range(0, size).Select(_ => Number(meaning))]);
        return groups;
    }

    public void End()
    {
        if (!IsAtEnd)
            throw Error($"nothing is known about \"{words[next]}\" here");
    }

    private static bool TryNumber(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
