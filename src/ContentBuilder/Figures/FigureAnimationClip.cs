namespace ContentBuilder;

/// <summary>What a track animates. Rotations and positions are relative to the node's rest pose, sizes are not.</summary>
internal enum AnimatedProperty { Turn, At, Size }

internal sealed class FigureAnimationClip(string name)
{
    public string Name { get; } = name;

    /// <summary>Duration of the clip in seconds.</summary>
    public float Length { get; set; }

    public Dictionary<(string Node, AnimatedProperty Property), AnimationTrackCurve> Tracks { get; } = [];

    public List<FigureAnimationEvent> Events { get; } = [];
}

/// <summary>Calls a method of the soldier's components. <paramref name="At"/> is a fraction of the clip, from 0 to 1.</summary>
internal sealed record FigureAnimationEvent(float At, string Function, string? Text, int Int, float Float);
