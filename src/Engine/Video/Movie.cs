namespace Engine;

/// <summary>A video in memory: JPEG pictures of one size, and a sound. Either may be missing.</summary>
public sealed record Movie(int Width, int Height, double FramesPerSecond, IReadOnlyList<ArraySegment<byte>> Frames, AudioClip? Sound)
{
    public double Seconds => Frames.Count > 0 ? Frames.Count / FramesPerSecond : Sound?.Length ?? 0f;
}
