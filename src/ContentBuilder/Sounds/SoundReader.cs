/*
 * Turns a text description into the bytes of a WAV file. Make reads the lines first, while
 * ReadLine stores settings, instruments, layers and players in fields; the sound is computed
 * afterwards, so the last tempo, room or strength applies to the whole piece. A "layer" line goes
 * to the current instrument and a line of notes to the last player, so the order of lines matters.
 * One reader holds the state of one file.
 */
namespace ContentBuilder;

/// <summary>Reads the text files that describe sounds and music, and plays them; content/sounds/README.md tells their words.</summary>
internal sealed class SoundReader(IReadOnlyList<SourceFile> library) : SourceLineReader(library)
{
    private readonly Dictionary<string, Instrument> instruments = [];
    private readonly List<(Instrument Instrument, float Loud, float Pan, List<MusicBar> Bars)> players = [];
    /// <summary>
    /// Receives the layers that are read; until an "instrument" line replaces it, this is the
    /// unnamed instrument of a single sound.
    /// </summary>
    private Instrument instrument = new();
    private float peak = 0.8f;
    private float room;
    private (float HalfTones, float Softer) variation;
    private float beat = 0.5f;

    /// <summary>Gives the WAV file of a sound or of a piece of music.</summary>
    /// <exception cref="Engine.DataFormatException">A line cannot be understood.</exception>
    public static byte[] Make(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new SoundReader(library);
        // Kept before reading, because an "instrument" line puts another object into the field.
        var single = reader.instrument;
        reader.ReadFile(file);
        return reader.players.Count > 0 ? reader.PlayMusic() : reader.PlaySingle(single);
    }

    protected override void ReadLine(SourceLine line, string start)
    {
        switch (start)
        {
            case "use":
                Use(line);
                break;
            case "loud":
                peak = line.Number("a strength from 0 to 1");
                break;
            case "room":
                room = line.Number("the strength of the echo");
                break;
            case "varies":
                variation = (line.Number("half tones"), line.Number("the fraction by which it may be softer"));
                break;
            case "tempo":
                beat = 60f / line.Number("beats a minute");
                break;
            case "instrument":
                // A name used twice leads to the newer instrument from then on, while players
                // added earlier keep the one they hold.
                instruments[line.Word("the instrument's name")] = instrument = new Instrument();
                break;
            case "layer":
                instrument.Layers.Add(ReadLayer(line));
                break;
            case "play":
                ReadPlayer(line);
                break;
            case "|":
                ReadBars(line);
                break;
            default:
                throw line.Error("a line begins with one of: use, loud, room, varies, tempo, instrument, layer, play, |");
        }
    }

    private static InstrumentLayer ReadLayer(SourceLine line)
    {
        var word = line.Word("a wave");
        if (!Enum.TryParse<Waveform>(word, ignoreCase: true, out var waveform))
            throw line.Error($"\"{word}\" is none of {string.Join(", ", Enum.GetNames<Waveform>()).ToLowerInvariant()}");
        var layer = new InstrumentLayer(waveform, line.HasNumber ? line.Number("a pitch") : 1f);
        while (!line.IsAtEnd)
        {
            layer = line.Word("a setting") switch
            {
                "to" => layer with { PitchTo = line.Number("a pitch") },
                "at" => layer with { At = line.Number("seconds") },
                "for" => layer with { Seconds = line.Number("seconds") },
                "holds" => layer with { Holds = true },
                "attack" => layer with { Attack = line.Number("seconds") },
                "loud" => layer with { Volume = line.Number("a strength") },
                "low" => layer with { LowPass = ReadLimits(line) },
                "high" => layer with { HighPass = line.Number("Hz") },
                "waver" => layer with { Vibrato = (line.Number("half tones"), line.Number("times a second")) },
                var other => throw line.Error($"a layer has no \"{other}\""),
            };
        }
        return layer;
    }

    private static (float From, float To) ReadLimits(SourceLine line)
    {
        var from = line.Number("Hz");
        return (from, line.HasNumber ? line.Number("Hz") : from);
    }

    private void ReadPlayer(SourceLine line)
    {
        var name = line.Word("an instrument");
        if (!instruments.TryGetValue(name, out var chosen))
            throw line.Error($"there is no instrument \"{name}\"");
        // The empty list is filled by the note lines that follow, up to the next "play" line.
        players.Add((chosen, line.Number("how loud it plays"), line.Number("where it stands, from -1 to 1"), []));
    }

    /// <summary>
    /// "| d4 a4 . - | d3+f3+a3 |": bars of four beats, each split evenly among what stands in it. A number at the end repeats the line.
    /// </summary>
    private void ReadBars(SourceLine line)
    {
        if (players.Count == 0)
            throw line.Error("somebody must play the notes");
        var bars = new List<MusicBar>();
        var words = new List<string>();
        var times = 1;
        while (!line.IsAtEnd)
        {
            // A number is the repeat count wherever it stands, so this test must come before a
            // word is read as a note.
            if (line.HasNumber)
            {
                times = (int)line.Number("how often");
                continue;
            }
            var word = line.Word("a note");
            if (word != "|")
            {
                words.Add(word);
                continue;
            }
            // A bar line closes a bar: the words since the previous one become its notes. The
            // first "|" of the line has arrived as the start word.
            bars.Add(MusicBar.Read(words, line));
            words.Clear();
        }
        // "| d4 | a4 | 2" adds two bars twice, four in total; a count of 0 adds none.
        for (var i = 0; i < times; i++)
            players[^1].Bars.AddRange(bars);
    }

    private byte[] PlaySingle(Instrument single)
    {
        // The extra time leaves space for the echo after the longest layer: a room of 0.3 adds 0.6
        // seconds.
        var recording = new StereoRecording(single.Layers.Max(l => l.LengthOf(0f)) + room * 2f, loops: false);
        recording.Add(single.Play(1f, 0f), 0f, 1f, 0f);
        recording.AddReverb(room);
        recording.FadeOut();
        return recording.ToWav(peak, isMono: true, variation);
    }

    private byte[] PlayMusic()
    {
        var bar = beat * 4f;
        // The player with the most bars sets the length: 8 bars at 0.5 seconds a beat give 16
        // seconds. Players with fewer bars start no notes in the rest.
        var recording = new StereoRecording(players.Max(p => p.Bars.Count) * bar, loops: true);
        // Places and lengths of notes are fractions of a bar: in bars of 2 seconds, a note at 0.5
        // in the fourth bar starts at (3 + 0.5) * 2 = 7 seconds.
        foreach (var (who, loud, pan, bars) in players)
            for (var i = 0; i < bars.Count; i++)
                foreach (var note in bars[i].Notes)
                    recording.Add(who.Play(note.Pitch, note.Length * bar), (i + note.At) * bar, loud, pan);
        recording.AddReverb(room);
        return recording.ToWav(peak, isMono: false);
    }
}
