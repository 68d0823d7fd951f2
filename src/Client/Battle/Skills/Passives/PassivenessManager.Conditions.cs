using Engine;

namespace GameHost;

/// <summary>The passive results that wait for a change of the soldier's HP, and then deliver their effect unit.</summary>
public sealed partial class PassivenessManager
{
    private readonly List<ConditionPassivitySkill> waitingResults = [];

    /// <summary>
    /// Tests the passive results of one type that wait for a change of the soldier's HP, and delivers the effect units of those that are
    /// triggered. Called after such a change.
    /// </summary>
    public void DoConditionPassivitySkill(PassiveResultsType prType)
    {
        for (var i = 0; i < waitingResults.Count; i++)
        {
            if (waitingResults[i].Type == prType && waitingResults[i].IsTriggered(unit))
                Trigger(waitingResults[i]);
        }
    }

    /// <summary>
    /// Delivers the effect unit of a result. A result that can be triggered repeatedly does not respond to a hit that it has caused itself.
    /// </summary>
    private void Trigger(ConditionPassivitySkill waiting)
    {
        var (effect, cause) = (waiting.Result._uidExtData, FollowUpChain.Current);
        if (waiting.IsRepeated && effect is not null && (cause = FollowUpChain.Extend(effect, unit)) is null)
            return;
        using var context = new RoutineContext(cause);
        waiting.CountTrigger();
        UsePSkill(effect);
    }

    private void InitConditionPassivitySkill(BattleSequenceSkillInfo_Pas passive)
    {
        foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
            if (ConditionPassivitySkill.IsCondition(result))
                waitingResults.Add(new ConditionPassivitySkill(passive._psid, result));
    }
}
