using Engine;

namespace GameHost;

/// <summary>
/// The follow-ups that have led to an event, such as a hit or the end of a shield. No follow-up may cause itself, not even through others:
/// many act immediately, so the step would never end. Hits, effects, projectiles and skill objects keep their chain, however much later
/// they act. Equal chains are the same object, so that a hit allocates nothing.
/// </summary>
internal sealed class FollowUpChain
{
    private readonly FollowUpChain? previous;
    private readonly Trigger trigger;
    private readonly int length;
    private readonly FollowUpLimits limits;
    private readonly List<FollowUpChain> extensions = [];

    /// <summary>Creates an empty chain.</summary>
    public FollowUpChain() => limits = new FollowUpLimits();

    private FollowUpChain(FollowUpChain previous, in Trigger trigger) =>
        (this.previous, this.trigger, length, limits) = (previous, trigger, previous.length + 1, previous.limits);

    /// <summary>The chain that has led to the running code; null if there was no follow-up.</summary>
    public static FollowUpChain? Current => RoutineContext.Current as FollowUpChain;

    /// <summary>
    /// Adds a follow-up that the running code triggers. Deliver it with the result as <see cref="RoutineContext"/>, and not at all if the
    /// result is null. Follow-ups to kills need no chain, since they end with the last victim.
    /// </summary>
    public static FollowUpChain? Extend(BattleSkillInfo followUp, CUnit caster) => Extend(new Trigger(followUp, caster), caster);

    /// <summary>Adds the response of a unit that one of its effects notifies. Use the result as for other follow-ups.</summary>
    public static FollowUpChain? Extend(StatusEffect notifying, CUnit sender) => Extend(new Trigger(notifying, sender), sender);

    private static FollowUpChain? Extend(in Trigger trigger, CUnit caster)
    {
        var chain = Current ?? caster.BFLogic.m_skillLogic.NoFollowUps;
        var firstSid = trigger.Sid;
        for (var link = chain; link.previous is not null; link = link.previous)
        {
            if (link.trigger == trigger)
                return null;
            firstSid = link.trigger.Sid;
        }
        return chain.limits.Admit(trigger.Sid, chain.length, firstSid) ? chain.With(trigger) : null;
    }

    private FollowUpChain With(in Trigger next)
    {
        foreach (var extension in extensions)
        {
            if (extension.trigger == next)
                return extension;
        }
        var added = new FollowUpChain(this, next);
        extensions.Add(added);
        return added;
    }

    /// <summary>
    /// What triggers a follow-up: a moment of its skill, which triggers all follow-ups for that moment, or a request for this one. Both
    /// camps can have the same skill.
    /// </summary>
    private readonly record struct Trigger(int Camp, int Sid, int Moment, int RequestedUid)
    {
        public Trigger(BattleSkillInfo followUp, CUnit caster) : this(
            caster.m_camp, followUp._sid, followUp._uidExtType,
            followUp._uidExtType == (int)UidExtType.UidExtType_Normal ? followUp._uid : 0)
        {
        }

        public Trigger(StatusEffect notifying, CUnit sender) : this(
            sender.m_camp, notifying._sid, (int)UidExtType.UidExtType_AttributeCallbak, 0)
        {
        }
    }
}
