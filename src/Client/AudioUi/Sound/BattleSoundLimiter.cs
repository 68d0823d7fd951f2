using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>Limits the number of simultaneous battle sounds: per clip, per priority, and in total.</summary>
internal sealed class BattleSoundLimiter
{
    /// <summary>While more than this number of battle sounds are playing, only sounds of priority 0 are accepted.</summary>
    public const int MaxTotal = 50;

    /// <summary>A clip is rejected while more than this many instances of it are playing.</summary>
    private const int MaxAudioCount = 5;

    /// <summary>Minimum number of seconds, in game time, between two starts of the same clip.</summary>
    private const float MinRepeatInterval = 0.05f;

    private static readonly int[] PriorityMaxCount = [MaxTotal, MaxTotal, 16, 5];

    private readonly int[] playingByPriority = new int[PriorityMaxCount.Length];
    private readonly Dictionary<string, (int Sounding, float FreeFrom)> clips = [];
    private int playingCount;

    /// <summary>
    /// Whether a non-positional sound may be played. The only limit is how often its clip is already playing: such a sound has no priority,
    /// and does not count towards the total.
    /// </summary>
    public bool CanPlay(string clip) => clips.GetValueOrDefault(clip).Sounding <= MaxAudioCount;

    public bool CanPlay(string clip, int priority) =>
        (uint)priority < PriorityMaxCount.Length
        && playingByPriority[priority] < PriorityMaxCount[priority]
        && (priority == 0 || playingCount <= MaxTotal)
        && Time.Now >= clips.GetValueOrDefault(clip).FreeFrom
        && CanPlay(clip);

    /// <summary>
    /// Records that a clip starts now. It is then rejected for a moment, so that the same sound does not start twice at once.
    /// </summary>
    public void MarkPlayed(string clip) => EntryFor(clip).FreeFrom = Time.Now + MinRepeatInterval;

    /// <summary>Adjusts the counts by <paramref name="change"/>: 1 when a sound starts, −1 when it ends.</summary>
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
