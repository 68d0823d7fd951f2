using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>
/// Stops skills with errors in their tables, whose follow-ups would stop the game. Reports each of these skills once in a battle: the one
/// whose follow-up came first, since the others may only respond to its hits.
/// </summary>
internal sealed class FollowUpLimits
{
    /// <summary>Maximum number of follow-ups in a row.</summary>
    private const int MaxLength = 16;

    /// <summary>
    /// Maximum number of a skill's follow-ups to other follow-ups in a step. Where areas request each other, each soldier in one triggers
    /// all the others, so that a single cast would lead to millions. In the sample game, 720 soldiers have up to 3.
    /// </summary>
    private const int MaxNestedInStep = 3000;

    private readonly Dictionary<int, NestedFollowUps> skills = [];
    private readonly HashSet<int> reportedSids = [];

    /// <summary>Counts a follow-up, and returns whether it may be delivered.</summary>
    /// <param name="sid">Id of its skill.</param>
    /// <param name="length">Number of follow-ups that have led to it.</param>
    /// <param name="firstSid">Id of the skill of the first of these.</param>
    public bool Admit(int sid, int length, int firstSid)
    {
        if (length == 0)
            return true;
        ref var skill = ref CollectionsMarshal.GetValueRefOrAddDefault(skills, sid, out _);
        if (skill.HasEnded)
            return false;
        if (length >= MaxLength)
        {
            if (reportedSids.Add(firstSid))
                Log.Error($"Skill {firstSid} leads to more than {MaxLength} follow-ups in a row. The others are not delivered.");
            return false;
        }
        if (skill.Step != Time.Steps)
            (skill.Step, skill.Count) = (Time.Steps, 0);
        if (++skill.Count <= MaxNestedInStep)
            return true;
        // For the rest of the battle: otherwise each cast could reach the limit in several steps, and the game would stay slow.
        skill.HasEnded = true;
        if (reportedSids.Add(firstSid))
        {
            Log.Error($"Skill {firstSid} leads to more than {MaxNestedInStep} follow-ups that trigger each other at once. "
                + "In this battle they no longer do.");
        }
        return false;
    }

    private struct NestedFollowUps
    {
        public long Step;
        public int Count;
        public bool HasEnded;
    }
}
