namespace Engine;

/// <summary>A video in memory: JPEG frames of the same size, and a sound. Either may be missing.</summary>
public sealed record VideoClip(int Width, int Height, double FramesPerSecond, IReadOnlyList<ArraySegment<byte>> Frames, AudioClip? Sound)
{
    /// <summary>Length in seconds: that of the frames or the sound, whichever is longer. The last frame stays visible until then.</summary>
    public double Seconds => Math.Max(Frames.Count > 0 ? Frames.Count / FramesPerSecond : 0, Sound?.Length ?? 0f);
}
