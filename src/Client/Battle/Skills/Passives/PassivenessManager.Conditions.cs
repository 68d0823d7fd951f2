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
            var waiting = waitingResults[i];
            if (waiting.Type == prType && waiting.TryTrigger(unit))
                UsePSkill(waiting.Result._uidExtData);
        }
    }

    private void InitConditionPassivitySkill(BattleSequenceSkillInfo_Pas passive)
    {
        foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
            if (ConditionPassivitySkill.IsCondition(result))
                waitingResults.Add(new ConditionPassivitySkill(passive._psid, result));
    }
}
