namespace GameHost;

/// <summary>The marks and layers that some kinds of soldiers heap on themselves or on their enemies.</summary>
public sealed partial class AttributeManager
{
    public int GetBurnLayer() => mUnit.m_Burn_Info.m_Layer;
    public void SetBurnLayer(int value) => mUnit.m_Burn_Info.m_Layer = value;
    public void UpdateBurnLayer(int offset) => mUnit.m_Burn_Info.m_Layer += offset;
    public int GetBurnMaxLayer() => mUnit.m_Burn_Info.m_MaxLayer;
    public void SetBurnMaxLayer(int value) => mUnit.m_Burn_Info.m_MaxLayer = value;
    public void UpdateBurnMaxLayer(int offset) => mUnit.m_Burn_Info.m_MaxLayer += offset;
    public float GetBurnMultiple() => mUnit.m_Burn_Info.m_Multiple;
    public void SetBurnMultiple(float value) => mUnit.m_Burn_Info.m_Multiple = value;
    public void UpdateBurnMultiple(float offset) => mUnit.m_Burn_Info.m_Multiple += offset;

    public bool GetStrengthen_Flame_Status() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Status;
    public void SetStrengthen_Flame_Status(bool value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Status = value;
    public int GetStrengthen_Flame_BattleUid() => mUnit.m_Strengthen_Flame.m_BattleUid;
    public void SetStrengthen_Flame_BattleUid(int value) => mUnit.m_Strengthen_Flame.m_BattleUid = value;
    public int GetStrengthen_Flame_Multiple_Long() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Long;
    public void SetStrengthen_Flame_Multiple_Long(int value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Long = value;
    public int GetStrengthen_Flame_Multiple_Near() => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Near;
    public void SetStrengthen_Flame_Multiple_Near(int value) => mUnit.m_Strengthen_Flame.m_Strengthen_Flame_Multiple_Near = value;

    // A haste that ends after so many attacks
    public EffectKey GetAtk_Speed_Ext_Key() => mUnit.m_atk_speed_ext.m_key;
    public void SetAtk_Speed_Ext_Key(EffectKey value) => mUnit.m_atk_speed_ext.m_key = value;
    public void UpdateAtk_Speed_Ext_Key(EffectKey value) => SetAtk_Speed_Ext_Key(value);
    public int GetAtk_Speed_Ext_Count() => mUnit.m_atk_speed_ext.m_count;
    public void SetAtk_Speed_Ext_Count(int value) => mUnit.m_atk_speed_ext.m_count = value;
    public void UpdateAtk_Speed_Ext_Count(int offset) => mUnit.m_atk_speed_ext.m_count += offset;
    public int GetAtk_Speed_Ext_MaxCount() => mUnit.m_atk_speed_ext.m_MaxCount;
    public void SetAtk_Speed_Ext_MaxCount(int value) => mUnit.m_atk_speed_ext.m_MaxCount = value;
    public void UpdateAtk_Speed_Ext_MaxCount(int offset) => mUnit.m_atk_speed_ext.m_MaxCount += offset;

    // Layers that stop at their most, but have no floor
    public int getDamnationLayers() => mUnit.m_DamnationBuff.m_buffLayers;
    public void setDamnationLayers(int layer) =>
        mUnit.m_DamnationBuff.m_buffLayers = Math.Min(layer, mUnit.m_DamnationBuff.m_buffMaxLayers);
    public int getCurseLayers() => mUnit.m_CurseBuff.m_buffLayers;
    public void setCurseLayers(int layer) => mUnit.m_CurseBuff.m_buffLayers = Math.Min(layer, mUnit.m_CurseBuff.m_buffMaxLayers);
    public int getTigersHarmCoun() => mUnit.m_TigersHarmCountBuff.m_bufflayers;
    public void setTigersHarmCoun(int layer) =>
        mUnit.m_TigersHarmCountBuff.m_bufflayers = Math.Min(layer, mUnit.m_TigersHarmCountBuff.m_buffMaxLayers);
    public bool TigersHarmIsMaxLayer() => getTigersHarmCoun() == mUnit.m_TigersHarmCountBuff.m_buffMaxLayers;
    public int getDwarfHarmCoun() => mUnit.m_DwarfHarmCount.m_bufflayers;
    public void setDwarfHarmCoun(int layer) =>
        mUnit.m_DwarfHarmCount.m_bufflayers = Math.Min(layer, mUnit.m_DwarfHarmCount.m_buffMaxLayers);
    public bool DwarfHarmIsMaxLayer() => getDwarfHarmCoun() == mUnit.m_DwarfHarmCount.m_buffMaxLayers;

    public int GetTipsyLayer() => mUnit.m_TipsyBuff.m_bufflayers;
    public int GetTipsyMaxLayer() => mUnit.m_TipsyBuff.m_buffMaxLayers;
    public bool GetTipsyStatus() => mUnit.m_TipsyBuff.m_tipsyStatus;
    public int GetFeedLayers() => mUnit.m_Feed_Info.m_buffLayers;
    public FeedStruct GetFeedInfo() => mUnit.m_Feed_Info;
    public bool GetCrit_Common_Satisfy() => mUnit.m_Crit_Common_Satisfy.m_Crit_Common_Satisfy;
    public int GetCrit_Common_Satisfy_Count() => mUnit.m_Crit_Common_Satisfy.m_Crit_Common_Satisfy_Count;

    // What has been granted to him so far, to be taken back at once. Adding answers the new sum.
    public float GetMedusaAdditionATK() => mUnit.m_medusaAdditionATK;
    public void SetMedusaAdditionATK(float value) => mUnit.m_medusaAdditionATK = value;
    public float UpdateMedusaAdditionATK(float offset) => mUnit.m_medusaAdditionATK += offset;
    public float GetMedusaAdditionHitRate() => mUnit.m_medusaAdditionHitRate;
    public void SetMedusaAdditionHitRate(float value) => mUnit.m_medusaAdditionHitRate = value;
    public float UpdateMedusaAdditionHitRate(float offset) => mUnit.m_medusaAdditionHitRate += offset;
    public float GetMedusaAdditionHitRateAmend() => mUnit.m_medusaAdditionHitRateAmend;
    public void SetMedusaAdditionHitRateAmend(float value) => mUnit.m_medusaAdditionHitRateAmend = value;
    public float UpdateMedusaAdditionHitRateAmend(float offset) => mUnit.m_medusaAdditionHitRateAmend += offset;

    // Souls are whole numbers
    public float GetSoulCount() => mUnit.SoulCount;
    public void SetSoulCount(float value) => mUnit.SoulCount = (int)value;
    public void UpdateSoulCount(float value) => mUnit.SoulCount += (int)value;
    public float GetSoulAdditionATK() => mUnit.SoulAdditionATK;
    public void SetSoulAdditionATK(float value) => mUnit.SoulAdditionATK = (int)value;
    public void UpdateSoulAdditionATK(float value) => mUnit.SoulAdditionATK += (int)value;
    public int GetSoulJudge() => mUnit.SoulJudge;
    public void SetSoulJudge(float value) => mUnit.SoulJudge = (int)value;
    public void UpdateSoulJudge(float value) => SetSoulJudge(GetSoulJudge() + value);

    public void SetTipsy(int value, int maxValue, bool status) =>
        mUnit.m_TipsyBuff = new TipsyStruct { m_bufflayers = value, m_buffMaxLayers = maxValue, m_tipsyStatus = status };

    /// <summary>He is tipsy while the layers are at their most.</summary>
    public void UpdateTipsy(int value, int maxValue)
    {
        var layers = GetTipsyLayer() + value;
        SetTipsy(Math.Min(layers, maxValue), maxValue, layers >= maxValue);
    }

    public int GetFocusValue(int type) => Focus(type);

    public int GetFocusValue() => Focus(1) + Focus(2) + Focus(3);

    /// <summary>Stores the value; it does not add it.</summary>
    public void UpdateFocus(int type, int value) => Focus(type) = value;

    public void UpdateFocus(int value1, int value2, int value3) => (Focus(1), Focus(2), Focus(3)) = (value1, value2, value3);

    public void SetFeedLayers(int value, float percent, int offset) =>
        mUnit.m_Feed_Info = new FeedStruct { m_buffLayers = value, m_percent = percent, m_offset = offset };

    public void SetCrit_Common_Satisfy(bool value, int nCount) =>
        mUnit.m_Crit_Common_Satisfy = new Crit_Common_Satisfy { m_Crit_Common_Satisfy = value, m_Crit_Common_Satisfy_Count = nCount };

    public void UpdateCrit_Common_Satisfy(bool value, int nCount) => SetCrit_Common_Satisfy(value, GetCrit_Common_Satisfy_Count() + nCount);

    private ref int Focus(int type)
    {
        ref var focus = ref mUnit.m_FocusBuff;
        return ref type == 1 ? ref focus.m_buffLayers_1 : ref type == 2 ? ref focus.m_buffLayers_2 : ref focus.m_buffLayers_3;
    }
}
