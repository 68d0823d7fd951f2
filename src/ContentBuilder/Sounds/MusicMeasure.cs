namespace ContentBuilder;

/// <summary>A note. Its start and length are fractions of its measure.</summary>
internal readonly record struct MusicalNote(float Pitch, float At, float Length);

/// <summary>The notes of one measure, which the documentation for authors calls a bar.</summary>
internal sealed record MusicMeasure(IReadOnlyList<MusicalNote> Notes)
{
    private const string Names = "c d ef g a b";

    /// <summary>
    /// Reads the notes of one measure from words that last equally long: "f#4" is a note, "d3+a3" a chord, "." extends the previous word,
    /// and "-" is silence.
    /// </summary>
    public static MusicMeasure Read(IReadOnlyList<string> words, SourceLineTokenizer tokenizer)
    {
        var notes = new List<MusicalNote>();
        var sounding = 0;
        var step = 1f / words.Count;
        for (var i = 0; i < words.Count; i++)
        {
            if (words[i] == ".")
            {
                for (var n = notes.Count - sounding; n < notes.Count; n++)
                    notes[n] = notes[n] with { Length = notes[n].Length + step };
                continue;
            }
            var pitches = words[i] == "-" ? [] : words[i].Split('+').Select(w => PitchOf(w, tokenizer)).ToArray();
            sounding = pitches.Length;
            notes.AddRange(pitches.Select(p => new MusicalNote(p, i * step, step)));
        }
        return new MusicMeasure(notes);
    }

    /// <summary>Returns the frequency in Hz of a note such as "f#4"; that of "a4" is 440.</summary>
    private static float PitchOf(string note, SourceLineTokenizer tokenizer)
    {
        var tone = Names.IndexOf(note[0]);
        var isSharp = note.Length == 3 && note[1] == '#';
        if (tone < 0 || note.Length != (isSharp ? 3 : 2) || !char.IsAsciiDigit(note[^1]))
            throw tokenizer.Error($"\"{note}\" is not a note; write c4 or f#3, for example");
        var halfTones = tone + (isSharp ? 1 : 0) + (note[^1] - '4') * 12 - 9;
        return 440f * MathF.Pow(2f, halfTones / 12f);
    }
}
