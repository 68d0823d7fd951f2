using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>Keeps the din of hundreds of soldiers in bounds: so many sounds of one clip, of one priority, and in all.</summary>
internal sealed class SoundLimits
{
    /// <summary>Above this total only the priority 0 is let in.</summary>
    public const int Total = 50;

    /// <summary>A clip is refused while more than so many of it sound.</summary>
    private const int MaxAudioCount = 5;

    /// <summary>Seconds of game time in which a clip does not start a second time.</summary>
    private const float SameTime = 0.05f;

    private static readonly int[] PriorityMaxCount = [Total, Total, 16, 5];

    private readonly int[] soundingByPriority = new int[PriorityMaxCount.Length];
    private readonly Dictionary<string, (int Sounding, float FreeFrom)> clips = [];
    private int sounding;

    /// <summary>For a flat sound, which has no priority and is no part of the total.</summary>
    public bool Admits(string clip) => clips.GetValueOrDefault(clip).Sounding <= MaxAudioCount;

    public bool Admits(string clip, int priority) =>
        (uint)priority < PriorityMaxCount.Length
        && soundingByPriority[priority] < PriorityMaxCount[priority]
        && (priority == 0 || sounding <= Total)
        && Time.Now >= clips.GetValueOrDefault(clip).FreeFrom
        && Admits(clip);

    /// <summary>Notes that a clip was asked for just now.</summary>
    public void Mark(string clip) => Of(clip).FreeFrom = Time.Now + SameTime;

    /// <summary>Counts a sound in with 1, and out with −1.</summary>
    public void Count(string clip, int? priority, int change)
    {
        Of(clip).Sounding += change;
        if (priority is not { } rank)
            return;
        soundingByPriority[rank] += change;
        sounding += change;
    }

    private ref (int Sounding, float FreeFrom) Of(string clip) => ref CollectionsMarshal.GetValueRefOrAddDefault(clips, clip, out _);
}
