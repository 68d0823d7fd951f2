namespace ContentBuilder;

/// <summary>Layers that are played together. Caches the notes it has played, since music repeats them.</summary>
internal sealed class SynthInstrument
{
    private readonly Dictionary<(float Pitch, float Seconds), float[]> notes = [];

    public List<SynthInstrumentLayer> Layers { get; } = [];

    public float[] Play(float pitch, float seconds)
    {
        if (notes.TryGetValue((pitch, seconds), out var known))
            return known;
        var note = new float[(int)(Layers.Max(l => l.LengthOf(seconds)) * SynthInstrumentLayer.Rate) + 1];
        foreach (var layer in Layers)
            layer.AddTo(note, pitch, seconds);
        return notes[(pitch, seconds)] = note;
    }
}
