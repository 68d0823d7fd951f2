namespace GameHost;

/// <summary>The results that wait for something to happen to the soldier's HP, and then deliver their effect unit.</summary>
public sealed partial class PassivenessManager
{
    private readonly List<ConditionPassivitySkill> m_conditionPassivitySkillList = [];

    /// <summary>Tests those of one type, after a change of his HP.</summary>
    public void DoConditionPassivitySkill(PassiveResultsType prType)
    {
        for (var i = 0; i < m_conditionPassivitySkillList.Count; i++)
        {
            var waiting = m_conditionPassivitySkillList[i];
            if (waiting.Type == prType && waiting.TryFire(mUnit))
                UsePSkill(waiting.Result._uidExtData);
        }
    }

    private void InitConditionPassivitySkill(BattleSequenceSkillInfo_Pas passive)
    {
        foreach (var result in passive._passiveResultsList.OrNone())
            if (ConditionPassivitySkill.IsCondition(result))
                m_conditionPassivitySkillList.Add(new ConditionPassivitySkill(passive._psid, result));
    }
}
