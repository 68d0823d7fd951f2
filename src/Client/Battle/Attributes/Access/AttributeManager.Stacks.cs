namespace GameHost;

/// <summary>Markers and stacks that some unit types accumulate on themselves or on their enemies.</summary>
public sealed partial class AttributeManager
{
    // Stacks with a maximum but no minimum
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

    // Sums of granted bonuses, so that they can be revoked together. The methods return the new sum.
    public float UpdateMedusaAdditionATK(float offset) => mUnit.m_medusaAdditionATK += offset;
    public float UpdateMedusaAdditionHitRate(float offset) => mUnit.m_medusaAdditionHitRate += offset;
    public float UpdateMedusaAdditionHitRateAmend(float offset) => mUnit.m_medusaAdditionHitRateAmend += offset;

    // Souls are truncated to whole numbers.
    public void SetSoulJudge(float value) => mUnit.SoulJudge = (int)value;
    public void UpdateSoulJudge(float value) => SetSoulJudge(mUnit.SoulJudge + value);

    public void SetTipsy(int value, int maxValue, bool status) =>
        mUnit.m_TipsyBuff = new TipsyStruct { m_bufflayers = value, m_buffMaxLayers = maxValue, m_tipsyStatus = status };

    /// <summary>Adds stacks of tipsiness to the unit, up to a maximum. The unit is tipsy while it has this maximum.</summary>
    public void UpdateTipsy(int value, int maxValue)
    {
        var layers = mUnit.m_TipsyBuff.m_bufflayers + value;
        SetTipsy(Math.Min(layers, maxValue), maxValue, layers >= maxValue);
    }

    public int GetFocusValue(int type) => Focus(type);

    /// <summary>Sets the value for a type of focus. Unlike other "Update" methods, it replaces the previous value.</summary>
    public void UpdateFocus(int type, int value) => Focus(type) = value;

    public void SetFeedLayers(int value, float percent, int offset) =>
        mUnit.m_Feed_Info = new FeedStruct { m_buffLayers = value, m_percent = percent, m_offset = offset };

    public void SetCrit_Common_Satisfy(bool value, int nCount) =>
        mUnit.m_Crit_Common_Satisfy = new Crit_Common_Satisfy { m_Crit_Common_Satisfy = value, m_Crit_Common_Satisfy_Count = nCount };

    private ref int Focus(int type)
    {
        ref var focus = ref mUnit.m_FocusBuff;
        return ref type == 1 ? ref focus.m_buffLayers_1 : ref type == 2 ? ref focus.m_buffLayers_2 : ref focus.m_buffLayers_3;
    }
}
