/*
 * Converts a sound definition to WAV bytes in two steps. Make first reads the file, during which
 * ReadLine collects settings, instruments and players; then PlayMusic renders if there was a
 * "play" line, and PlaySingle otherwise. Both mix notes from SynthInstrument.Play into a
 * StereoMixBuffer, add reverb and encode the result. Rendering must wait until reading is
 * complete, because instruments cache their notes and a layer added later would be missing from
 * the cached ones.
 */
namespace ContentBuilder;

/// <summary>Reads the text files that define sounds and music, and renders them; content/sounds/README.md documents the format.</summary>
internal sealed class TextToSoundSynthesizer(IReadOnlyList<SourceFile> library) : LineBasedSourceReader(library)
{
    private readonly Dictionary<string, SynthInstrument> instruments = [];
    private readonly List<(SynthInstrument Instrument, float Loud, float Pan, List<MusicMeasure> Measures)> players = [];
    /// <summary>
    /// The target of "layer" lines. It begins as the unnamed instrument of a single sound, and an
    /// "instrument" line replaces it.
    /// </summary>
    private SynthInstrument instrument = new();
    /// <summary>
    /// ToWav scales the mix to this level, so the volumes of layers and players set the balance,
    /// not the final loudness.
    /// </summary>
    private float peak = 0.8f;
    private float reverb;
    private (float HalfTones, float Softer) variation;
    /// <summary>
    /// Seconds per beat; the default equals 120 beats per minute.
    /// </summary>
    private float beat = 0.5f;

    /// <summary>Reads the definition of a sound or a piece of music, and renders it as a WAV file.</summary>
    /// <exception cref="Engine.DataFileFormatException">A line is invalid, or the file contains no sound.</exception>
    public static byte[] Make(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var synthesizer = new TextToSoundSynthesizer(library);
        // Must be fetched before reading, since the field may refer to a named instrument
        // afterwards.
        var single = synthesizer.instrument;
        synthesizer.ReadFile(file);
        // All is true for an empty list, so a file without "play" lines is judged by its unnamed
        // layers alone. This also keeps PlaySingle from taking the maximum of no layers.
        if (single.Layers.Count == 0 && synthesizer.players.All(player => player.Measures.Count == 0))
            throw new Engine.DataFileFormatException(file.DisplayPath, 1,
                "this file contains no sound: a sound needs layers, and music needs bars");
        return synthesizer.players.Count > 0 ? synthesizer.PlayMusic() : synthesizer.PlaySingle(single);
    }

    protected override void ReadLine(SourceLineTokenizer tokenizer, string firstWord)
    {
        switch (firstWord)
        {
            case "use":
                IncludeFile(tokenizer);
                break;
            case "loud":
                peak = tokenizer.Number("the volume from 0 to 1");
                break;
            case "room":
                reverb = tokenizer.Number("the volume of the echo");
                break;
            case "varies":
                variation = (tokenizer.Number("a number of half tones"), tokenizer.Number("the fraction by which it may be softer"));
                break;
            case "tempo":
                beat = 60f / tokenizer.PositiveNumber("the tempo in beats per minute");
                break;
            case "instrument":
                // Reusing a name redirects later "play" lines to the new instrument; players
                // already added keep the old one.
                instruments[tokenizer.Word("the instrument's name")] = instrument = new SynthInstrument();
                break;
            case "layer":
                instrument.Layers.Add(ReadLayer(tokenizer));
                break;
            case "play":
                ReadPlayer(tokenizer);
                break;
            case "|":
                ReadMeasures(tokenizer);
                break;
            default:
                throw tokenizer.Error("a line must begin with one of: use, loud, room, varies, tempo, instrument, layer, play, |");
        }
    }

    private static SynthInstrumentLayer ReadLayer(SourceLineTokenizer tokenizer)
    {
        var word = tokenizer.Word("a waveform");
        if (!Enum.TryParse<SynthWaveform>(word, ignoreCase: true, out var waveform))
        {
            var known = string.Join(", ", Enum.GetNames<SynthWaveform>()).ToLowerInvariant();
            throw tokenizer.Error($"\"{word}\" is not a waveform; use one of: {known}");
        }
        // PitchTo starts out equal to this pitch, so a layer without "to" does not glide.
        var layer = new SynthInstrumentLayer(waveform, tokenizer.HasNumber ? tokenizer.Number("a pitch") : 1f);
        while (!tokenizer.IsAtEnd)
        {
            // The settings may come in any order, and a repeated one overrides the earlier value.
            // The numbers of a setting are read from left to right.
            layer = tokenizer.Word("a setting") switch
            {
                "to" => layer with { PitchTo = tokenizer.Number("a pitch") },
                "at" => layer with { At = tokenizer.Number("a time in seconds") },
                "for" => layer with { Seconds = tokenizer.Number("a time in seconds") },
                "holds" => layer with { Holds = true },
                "attack" => layer with { Attack = tokenizer.Number("a time in seconds") },
                "loud" => layer with { Volume = tokenizer.Number("the volume") },
                "low" => layer with { LowPass = ReadLimits(tokenizer) },
                "high" => layer with { HighPass = tokenizer.Number("a frequency in Hz") },
                "waver" => layer with { Vibrato = (tokenizer.Number("the depth in half tones"), tokenizer.Number("a frequency in Hz")) },
                var other => throw tokenizer.Error($"a layer has no setting \"{other}\""),
            };
        }
        return layer;
    }

    private static (float From, float To) ReadLimits(SourceLineTokenizer tokenizer)
    {
        var from = tokenizer.Number("a frequency in Hz");
        // A single number keeps the cutoff constant: "low 800" gives (800, 800), while "low 800
        // 200" glides from 800 to 200 Hz.
        return (from, tokenizer.HasNumber ? tokenizer.Number("a frequency in Hz") : from);
    }

    private void ReadPlayer(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the name of an instrument");
        if (!instruments.TryGetValue(name, out var chosen))
            throw tokenizer.Error($"there is no instrument \"{name}\"");
        players.Add((chosen, tokenizer.Number("the volume"), tokenizer.Number("the position from -1 (left) to 1 (right)"), []));
    }

    /// <summary>
    /// Reads notes for the instrument of the last "play" line, such as "| d4 a4 . - | d3+f3+a3 |": measures of four beats, each split
    /// evenly among its words. A number at the end repeats the line.
    /// </summary>
    private void ReadMeasures(SourceLineTokenizer tokenizer)
    {
        if (players.Count == 0)
            throw tokenizer.Error("a \"play\" line must come before the notes");
        var measures = new List<MusicMeasure>();
        var words = new List<string>();
        var times = 1;
        while (!tokenizer.IsAtEnd)
        {
            // Checked before reading a word, so a number is taken as the repeat count and not as a
            // note.
            if (tokenizer.HasNumber)
            {
                times = (int)tokenizer.Number("the number of repetitions");
                continue;
            }
            var word = tokenizer.Word("a note");
            if (word != "|")
            {
                words.Add(word);
                continue;
            }
            measures.Add(MusicMeasure.Read(words, tokenizer));
            words.Clear();
        }
        // Leftover words belong to a measure that was not closed and would otherwise be lost
        // without notice.
        if (words.Count > 0)
            throw tokenizer.Error("the last bar must end with \"|\"");
        // Two measures with a count of 3 append six; without a number they are appended once.
        for (var i = 0; i < times; i++)
            players[^1].Measures.AddRange(measures);
    }

    private byte[] PlaySingle(SynthInstrument single)
    {
        // Leaves time for the echo after the longest layer: a reverb of 0.25 adds half a second.
        var buffer = new StereoMixBuffer(single.Layers.Max(l => l.LengthOf(0f)) + reverb * 2f, loops: false);
        // With a note pitch of 1, the pitches of the layers are plain Hz, so "sine 440" sounds at
        // 440 Hz. With 0 seconds, a layer that holds begins to fade at once.
        buffer.Add(single.Play(1f, 0f), 0f, 1f, 0f);
        buffer.AddReverb(reverb);
        // Follows the reverb so that the echo still sounding at the end is faded too.
        buffer.FadeOut();
        return buffer.ToWav(peak, isMono: true, variation);
    }

    private byte[] PlayMusic()
    {
        var measureLength = beat * 4f;
        // The longest part sets the length. Because the buffer loops, a note that rings past the
        // end continues at the start.
        var buffer = new StereoMixBuffer(players.Max(p => p.Measures.Count) * measureLength, loops: true);
        // At and Length are fractions of a measure: with measures of 2 seconds, a note at 0.25 in
        // the third one starts at (2 + 0.25) * 2 = 4.5 seconds.
        foreach (var (player, volume, pan, measures) in players)
            for (var i = 0; i < measures.Count; i++)
                foreach (var note in measures[i].Notes)
                    buffer.Add(player.Play(note.Pitch, note.Length * measureLength), (i + note.At) * measureLength, volume, pan);
        buffer.AddReverb(reverb);
        return buffer.ToWav(peak, isMono: false);
    }
}
