using System.Numerics;

namespace GameHost;

/// <summary>Creates the hit message of an effect unit for one receiver, and queues it on that soldier.</summary>
public partial class BattleSkillsLogic
{
    private readonly HitBonuses bonuses = new();

    private StatusEffectBuilder Analysis => field ??= new StatusEffectBuilder(AttributeEffects, PeriodicEffects, Battlefield);

    /// <summary>Sends a harmful effect unit. Returns false when nothing is sent: for the common attack of a blinded soldier.</summary>
    public bool HarmFunction(in SkillEffectDelivery delivery, CUnit receiver)
    {
        var effect = delivery.Effect;
        if (delivery.Caster.Unit is { } sender)
        {
            if (delivery.Index == 0)
                Battlefield.m_BattlefieldReports?.UpdateUseSkillIdCount(effect._sid, delivery.Caster.Camp);
            if (sender.m_blind && effect._sid == sender.GetInitiativenessManager().GetCommonSkill()._sid)
                return false;
        }
        var message = CreateMessage(BATTLEFIGHT_TYPE.Harm, delivery, receiver);
        message.hp = -Math.Max(0, effect.Atk.v + bonuses.Attack);
        Analysis.AnalysisAttributeData(delivery, receiver, delivery.Extra, message);
        foreach (var followUp in effect._uidExtData.AsSpanOrEmpty())
            if (followUp is { _isUseUidExtTypeBefore: true, _sattributeData.Count: > 0 })
                Analysis.AnalysisAttributeData(delivery, receiver, followUp._sattributeData, message);
        HarmFunctionExt(delivery, receiver, message);
        Send(message, effect, receiver);
        return true;
    }

    /// <summary>Sends a helpful effect unit. It heals if its attack value is negative.</summary>
    public void AssistFuntion(in SkillEffectDelivery delivery, CUnit receiver)
    {
        var message = CreateMessage(BATTLEFIGHT_TYPE.Assist, delivery, receiver);
        message.hp = -delivery.Effect.Atk.v;
        Send(message, delivery.Effect, receiver);
    }

    public bool HarmFunction(Caster caster, CUnit receiver, BattleSkillInfo effect, Vector3 point, int nIndex = 0) =>
        HarmFunction(new SkillEffectDelivery(caster, effect, point, nIndex), receiver);

    public void AssistFuntion(Caster caster, CUnit receiver, BattleSkillInfo effect, Vector3 point, int nIndex = 0) =>
        AssistFuntion(new SkillEffectDelivery(caster, effect, point, nIndex), receiver);

    /// <summary>
    /// Creates the message that delivers an effect unit to a soldier, with the data that harmful and helpful effect units share.
    /// </summary>
    private BattleHarmInfo CreateMessage(BATTLEFIGHT_TYPE type, in SkillEffectDelivery delivery, CUnit receiver)
    {
        var effect = delivery.Effect;
        var message = Messages.Acquire();
        message.type = type;
        DescribeEffect(message, effect);
        DescribeSender(message, delivery.Caster);
        bonuses.Collect(delivery, receiver);
        Analysis.AnalysisAttributeData(delivery, receiver, effect._sattributeData, message);
        Analysis.AnalysisAttributeData(delivery, receiver, bonuses.Attributes, message);
        Analysis.AnalysissequelaeData(delivery, effect._sequelaeData, message);
        Analysis.AnalysissequelaeData(delivery, bonuses.Periodic, message);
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
        (message.effectStr, message.effectCategory, message.effectBind) = (effect._endMode, effect._endModeCategory, effect._endModeBind);
        (message.soundStr, message.soundPriority) = (effect._soundStr, effect._soundPriority);
    }

    private static void DescribeSender(BattleHarmInfo message, in Caster caster)
    {
        // A hit by an army skill is credited to no side.
        message.Sender = caster.Sender.Kind == HitSenderKind.CommonSkillsLogic ? caster.Sender with { Camp = 0 } : caster.Sender;
        if (caster.Unit is not { } sender)
            return;
        var attributes = sender.Attributes;
        message._uTypeS = (int)sender.m_uType;
        message._targetRotation = sender.Owner.Rotation;
        message._armorBreakValue = attributes.GetArmorBreakValue();
        message._armorBreakPercent = attributes.GetArmorBreakPercent();
        message._hitRate = attributes.GetHitRate();
        message._hitRateCorrect += attributes.GetHitRateMod();
    }

    /// <summary>Applies the sender's passives that raise the damage, or that make the receiver call back the sender.</summary>
    private void HarmFunctionExt(in SkillEffectDelivery delivery, CUnit receiver, BattleHarmInfo message)
    {
        if (delivery.Caster.Unit is not { } sender)
            return;
        foreach (var psid in delivery.Effect._passivenessList.AsSpanOrEmpty())
            foreach (var result in ActiveResults(psid, sender))
                ApplyPassiveResult(delivery, receiver, message, result, psid);
    }

    private void ApplyPassiveResult(in SkillEffectDelivery delivery, CUnit receiver, BattleHarmInfo message, PassiveResults result,
        int psid)
    {
        var (effect, sender) = (delivery.Effect, delivery.Caster.Unit!);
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
                Analysis.AddEffect(StatusEffectBuilder.SenderStatus, delivery, message);
                break;
            case PassiveResultsType.Result_Harm_Recover_HP_Self when receiver.IsHaveSequelaeType(result, psid):
                Analysis.AddEffect(StatusEffectBuilder.SenderUseUid, delivery, message);
                break;
        }
    }

    /// <summary>Returns the results of a passive skill of the sender; empty while the skill is inactive.</summary>
    internal static ReadOnlySpan<PassiveResults> ActiveResults(int psid, CUnit sender) =>
        JudgeCondition(psid, sender) ? sender.GetPassivenessManager().PassivityContainsKey(psid)!._passiveResultsList.AsSpanOrEmpty() : [];

    private static void Send(BattleHarmInfo message, BattleSkillInfo effect, CUnit receiver)
    {
        message._additionalDamagePercent_Phy = effect._additionalDamagePercent_Phy;
        message._additionalDamagePercent_Mag = effect._additionalDamagePercent_Mag;
        receiver.ReceiveOneFightInfo(message);
    }
}
