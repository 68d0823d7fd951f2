using System.Numerics;

namespace GameHost;

/// <summary>Creates the hit message of an effect unit for one receiver, and queues it on that soldier.</summary>
public partial class BattleSkillsLogic
{
    private readonly HitBonuses bonuses = new();

    private StatusEffectBuilder Analysis => field ??= new StatusEffectBuilder(AttributeEffects, PeriodicEffects, Battlefield);

    /// <summary>
    /// Sends a harmful hit to the receiver. Returns false if nothing is sent, because the hit is the common attack of a blinded soldier.
    /// </summary>
    public bool HarmFunction(in SkillEffectContext context, CUnit receiver)
    {
        var effect = context.Effect;
        if (context.Caster.Unit is { } sender)
        {
            if (context.Index == 0)
                Battlefield.m_BattlefieldReports?.UpdateUseSkillIdCount(effect._sid, context.Caster.Camp);
            if (sender.m_blind && effect._sid == sender.GetInitiativenessManager().GetCommonSkill()._sid)
                return false;
        }
        var message = CreateMessage(BATTLEFIGHT_TYPE.Harm, context, receiver);
        message.hp = -Math.Max(0, effect.Atk.v + bonuses.Attack);
        Analysis.AnalysisAttributeData(context, receiver, context.Extra, message);
        foreach (var followUp in effect._uidExtData.AsSpanOrEmpty())
            if (followUp is { _isUseUidExtTypeBefore: true, _sattributeData.Count: > 0 })
                Analysis.AnalysisAttributeData(context, receiver, followUp._sattributeData, message);
        HarmFunctionExt(context, receiver, message);
        Send(message, effect, receiver);
        return true;
    }

    /// <summary>Sends a helpful hit to the receiver. It heals if the effect unit's attack value is negative.</summary>
    public void AssistFuntion(in SkillEffectContext context, CUnit receiver)
    {
        var message = CreateMessage(BATTLEFIGHT_TYPE.Assist, context, receiver);
        message.hp = -context.Effect.Atk.v;
        Send(message, context.Effect, receiver);
    }

    public bool HarmFunction(SkillCasterRef casterRef, CUnit receiver, BattleSkillInfo effect, Vector3 point, int nIndex = 0) =>
        HarmFunction(new SkillEffectContext(casterRef, effect, point, nIndex), receiver);

    public void AssistFuntion(SkillCasterRef casterRef, CUnit receiver, BattleSkillInfo effect, Vector3 point, int nIndex = 0) =>
        AssistFuntion(new SkillEffectContext(casterRef, effect, point, nIndex), receiver);

    /// <summary>
    /// Creates the message that delivers an effect unit to the receiver, and fills in all data that harmful and
    /// helpful hits have in common.
    /// </summary>
    private BattleHarmInfo CreateMessage(BATTLEFIGHT_TYPE type, in SkillEffectContext context, CUnit receiver)
    {
        var effect = context.Effect;
        var message = Messages.Acquire();
        message.type = type;
        message.Cause = FollowUpChain.Current;
        DescribeEffect(message, effect);
        DescribeSender(message, context.Caster);
        bonuses.Collect(context, receiver);
        Analysis.AnalysisAttributeData(context, receiver, effect._sattributeData, message);
        Analysis.AnalysisAttributeData(context, receiver, bonuses.Attributes, message);
        Analysis.AnalysissequelaeData(context, effect._sequelaeData, message);
        Analysis.AnalysissequelaeData(context, bonuses.Periodic, message);
        return message;
    }

    private static void DescribeEffect(BattleHarmInfo message, BattleSkillInfo effect)
    {
        var skill = BattleSkillsManager.Instance.GetSequenceSkillInfo(effect._sid);
        message._skillSid = effect._sid;
        message._isShowNum = skill?._isShowNum ?? effect._isShowNum;
        message._isShowHpBar = skill?._isShowHpBar ?? effect._isShowHpBar;
        message._identifiersRequire = effect._identifiersRequire;
        message._hitRateCorrect = effect._hitRateCorrect;
        message.harmType = (Harm_Type)effect._harmType;
        message.effectStr = effect._endMode;
        message.effectCategory = effect._endModeCategory;
        message.effectBind = effect._endModeBind;
        (message.soundStr, message.soundPriority) = (effect._soundStr, effect._soundPriority);
    }

    private static void DescribeSender(BattleHarmInfo message, in SkillCasterRef casterRef)
    {
        // A hit by an army skill is credited to no side.
        message.Sender = casterRef.Sender.Kind == HitSenderKind.CommonSkillsLogic ? casterRef.Sender with { Camp = 0 } : casterRef.Sender;
        if (casterRef.Unit is not { } sender)
            return;
        var attributes = sender.Attributes;
        message._uTypeS = (int)sender.m_uType;
        message._targetRotation = sender.Owner.Rotation;
        message._armorBreakValue = attributes.GetArmorBreakValue();
        message._armorBreakPercent = attributes.GetArmorBreakPercent();
        message._hitRate = attributes.GetHitRate();
        message._hitRateCorrect += attributes.GetHitRateMod();
    }

    /// <summary>
    /// Applies the sender's passive skills to a harmful hit: some raise its damage, others make the receiver call back the sender.
    /// </summary>
    private void HarmFunctionExt(in SkillEffectContext context, CUnit receiver, BattleHarmInfo message)
    {
        if (context.Caster.Unit is not { } sender)
            return;
        foreach (var psid in context.Effect._passivenessList.AsSpanOrEmpty())
            foreach (var result in ActiveResults(psid, sender))
                ApplyPassiveResult(context, receiver, message, result, psid);
    }

    private void ApplyPassiveResult(
        in SkillEffectContext context, CUnit receiver, BattleHarmInfo message, PassiveResults result, int psid)
    {
        var (effect, sender) = (context.Effect, context.Caster.Unit!);
        switch ((PassiveResultsType)result._prType)
        {
            case PassiveResultsType.Result_ADD_ATK_HARM_OPP when receiver.UpdateLife_Compare_Pas(result, psid):
            case PassiveResultsType.Result_ADD_FANATICISM when receiver.UpdateDistance_Compare_Pas(sender.Owner.Position, result, psid):
            case PassiveResultsType.Result_ADD_ATK_HARM_OPP_ATK when receiver.UpdateATK_Compare_Pas(sender, result, psid):
                // The increase stays on the sender's effect unit, so it accumulates with each such hit.
                effect._additionalDamagePercent_Mag += result._percent_c * 0.01f;
                effect._additionalDamagePercent_Phy += result._percent * 0.01f;
                break;
            case PassiveResultsType.Result_ADD_ATK_SPEED_SELF or PassiveResultsType.Result_ADD_HARM_By_Hp
                when receiver.UpdateLife_Compare_Pas(result, psid):
                Analysis.AddEffect(StatusEffectBuilder.SenderStatusCallback, context, message);
                break;
            case PassiveResultsType.Result_Harm_Recover_HP_Self when receiver.IsHaveSequelaeType(result, psid):
                Analysis.AddEffect(StatusEffectBuilder.SenderUseUidCallback, context, message);
                break;
        }
    }

    /// <summary>
    /// Returns the results of the sender's passive skill with this id. Empty if the sender is dead or does not have the skill, or if the
    /// skill's conditions do not hold.
    /// </summary>
    internal static ReadOnlySpan<PassiveResults> ActiveResults(int psid, CUnit sender) =>
        JudgeCondition(psid, sender) ? sender.GetPassivenessManager().PassivityContainsKey(psid)!._passiveResultsList.AsSpanOrEmpty() : [];

    private static void Send(BattleHarmInfo message, BattleSkillInfo effect, CUnit receiver)
    {
        message._additionalDamagePercent_Phy = effect._additionalDamagePercent_Phy;
        message._additionalDamagePercent_Mag = effect._additionalDamagePercent_Mag;
        receiver.ReceiveOneFightInfo(message);
    }
}
