namespace GameHost;

/// <summary>The results that wait for something to happen to the soldier's HP, and then deliver their effect unit.</summary>
public sealed partial class PassivenessManager
{
    private readonly List<ConditionPassivitySkill> conditionPassivitySkillList = [];

    /// <summary>Tests those of one type, after a change of his HP.</summary>
    public void DoConditionPassivitySkill(PassiveResultsType prType)
    {
        for (var i = 0; i < conditionPassivitySkillList.Count; i++)
        {
            var waiting = conditionPassivitySkillList[i];
            if (waiting.Type == prType && waiting.TryFire(unit))
                UsePSkill(waiting.Result._uidExtData);
        }
    }

    private void InitConditionPassivitySkill(BattleSequenceSkillInfo_Pas passive)
    {
        foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
            if (ConditionPassivitySkill.IsCondition(result))
                conditionPassivitySkillList.Add(new ConditionPassivitySkill(passive._psid, result));
    }
}
