namespace ContentBuilder;

/// <summary>What a track changes. Turns and positions are measured from how the node stands without any clip, sizes are not.</summary>
internal enum AnimatedProperty { Turn, At, Size }

internal sealed class FigureClip(string name)
{
    public string Name { get; } = name;

    /// <summary>In seconds.</summary>
    public float Length { get; set; }

    public Dictionary<(string Node, AnimatedProperty Movement), AnimationCurve> Tracks { get; } = [];

    public List<FigureEvent> Events { get; } = [];
}

/// <summary>A call to the soldier's components; <paramref name="At"/> is a part of the clip, 0 to 1.</summary>
internal sealed record FigureEvent(float At, string Function, string? Text, int Int, float Float);
