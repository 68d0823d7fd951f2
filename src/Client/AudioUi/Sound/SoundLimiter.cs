using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>Keeps the din of hundreds of soldiers in bounds: so many sounds of one clip, of one priority, and in all.</summary>
internal sealed class SoundLimiter
{
    /// <summary>Above this total only the priority 0 is let in.</summary>
    public const int MaxTotal = 50;

    /// <summary>A clip is refused while more than so many of it sound.</summary>
    private const int MaxAudioCount = 5;

    /// <summary>Seconds of game time in which a clip does not start a second time.</summary>
    private const float MinRepeatInterval = 0.05f;

    private static readonly int[] PriorityMaxCount = [MaxTotal, MaxTotal, 16, 5];

    private readonly int[] playingByPriority = new int[PriorityMaxCount.Length];
    private readonly Dictionary<string, (int Sounding, float FreeFrom)> clips = [];
    private int playingCount;

    /// <summary>For a flat sound, which has no priority and is no part of the total.</summary>
    public bool CanPlay(string clip) => clips.GetValueOrDefault(clip).Sounding <= MaxAudioCount;

    public bool CanPlay(string clip, int priority) =>
        (uint)priority < PriorityMaxCount.Length
        && playingByPriority[priority] < PriorityMaxCount[priority]
        && (priority == 0 || playingCount <= MaxTotal)
        && Time.Now >= clips.GetValueOrDefault(clip).FreeFrom
        && CanPlay(clip);

    /// <summary>Notes that a clip was asked for just now.</summary>
    public void MarkPlayed(string clip) => EntryFor(clip).FreeFrom = Time.Now + MinRepeatInterval;

    /// <summary>Counts a sound in with 1, and out with −1.</summary>
    public void Count(string clip, int? priority, int change)
    {
        EntryFor(clip).Sounding += change;
        if (priority is not { } rank)
            return;
        playingByPriority[rank] += change;
        playingCount += change;
    }

    private ref (int Sounding, float FreeFrom) EntryFor(string clip) => ref CollectionsMarshal.GetValueRefOrAddDefault(clips, clip, out _);
}
