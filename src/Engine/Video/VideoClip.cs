namespace Engine;

/// <summary>A video in memory: JPEG pictures of one size, and a sound. Either may be missing.</summary>
public sealed record VideoClip(int Width, int Height, double FramesPerSecond, IReadOnlyList<ArraySegment<byte>> Frames, AudioClip? Sound)
{
    /// <summary>The last picture stays while the sound goes on.</summary>
    public double Seconds => Math.Max(Frames.Count > 0 ? Frames.Count / FramesPerSecond : 0, Sound?.Length ?? 0f);
}
