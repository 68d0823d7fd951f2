namespace GameHost;

/// <summary>What lessens the hits that he takes, and what changes the heals.</summary>
public sealed partial class AttributeManager
{
    public int GetDef() => mUnit.Def;
    public int GetDef_Update() => mUnit.DefUpdate;
    public void SetDef_Update(int value) => mUnit.DefUpdate = value;
    public void UpdateDef_Update(int offset) => mUnit.DefUpdate += offset;
    public int GetMDef() => mUnit.MDef;
    public int GetMDef_Update() => mUnit.MDefUpdate;
    public int GetBaseDEF() => mUnit.BaseDEF;
    public void UpdateBaseDEF(int offset) => mUnit.BaseDEF += offset;
    public int GetBaseHP() => mUnit.BaseHP;
    public void UpdateBaseHP(int offset) => mUnit.BaseHP += offset;
    public int GetTroopCountUpdateDef() => mUnit.m_TroopCountUpdateDef;
    public void UpdateTroopCountUpdateDef(int offset) => mUnit.m_TroopCountUpdateDef += offset;
    public int GetDef_Update_Near_Ext() => mUnit.DefUpdateNearExt;
    public void SetDef_Update_Near_Ext(int value) => mUnit.DefUpdateNearExt = value;
    public int GetDef_Update_Long_Ext() => mUnit.DefUpdateLongExt;
    public void SetDef_Update_Long_Ext(int value) => mUnit.DefUpdateLongExt = value;
    public float GetPhyDamageCorrect() => FromHundredths(mUnit.PhyDamageCorrect);
    public void SetPhyDamageCorrect(float value) => mUnit.PhyDamageCorrect = Hundredths(value);
    public void UpdatePhyDamageCorrect(float offset) => mUnit.PhyDamageCorrect += Hundredths(offset);
    public float GetMagDamageCorrect() => FromHundredths(mUnit.MagDamageCorrect);
    public void SetMagDamageCorrect(float value) => mUnit.MagDamageCorrect = Hundredths(value);
    public void UpdateMagDamageCorrect(float offset) => mUnit.MagDamageCorrect += Hundredths(offset);

    // Dodging
    public float GetDodge_With_Long_Distance_Warrion() => mUnit.m_dodge_With_Long_Distance_Warrion;
    public void SetDodge_With_Long_Distance_Warrion(float value) => mUnit.m_dodge_With_Long_Distance_Warrion = value;
    public void UpdateDodge_With_Long_Distance_Warrion(float offset) => mUnit.m_dodge_With_Long_Distance_Warrion += offset;
    public float GetDodge_With_Long_Distance_Warrion_Mod() => mUnit.m_dodge_With_Long_Distance_Warrion_Mod;
    public void SetDodge_With_Long_Distance_Warrion_Mod(float value) => mUnit.m_dodge_With_Long_Distance_Warrion_Mod = value;
    public void UpdateDodge_With_Long_Distance_Warrion_Mod(float offset) => mUnit.m_dodge_With_Long_Distance_Warrion_Mod += offset;
    public float GetDodge_With_Near_Distance_Warrion() => mUnit.m_dodge_With_Near_Distance_Warrion;
    public void SetDodge_With_Near_Distance_Warrion(float value) => mUnit.m_dodge_With_Near_Distance_Warrion = value;
    public void UpdateDodge_With_Near_Distance_Warrion(float offset) => mUnit.m_dodge_With_Near_Distance_Warrion += offset;
    public float GetDodge_With_Near_Distance_Warrion_Mod() => mUnit.m_dodge_With_Near_Distance_Warrion_Mod;
    public void SetDodge_With_Near_Distance_Warrion_Mod(float value) => mUnit.m_dodge_With_Near_Distance_Warrion_Mod = value;
    public void UpdateDodge_With_Near_Distance_Warrion_Mod(float offset) => mUnit.m_dodge_With_Near_Distance_Warrion_Mod += offset;

    // Against critical hits
    public float GetTenacity() => FromHundredths(mUnit.Tenacity);
    public void SetTenacity(float value) => mUnit.Tenacity = Hundredths(value);
    public void UpdateTenacity(float offset) => mUnit.Tenacity += Hundredths(offset);
    public float GetAntiriotValue() => FromHundredths(mUnit.AntiriotValue);
    public void SetAntiriotValue(float value) => mUnit.AntiriotValue = Hundredths(value);
    public void UpdateAntiriotValue(float offset) => mUnit.AntiriotValue += Hundredths(offset);
    public float GetAntiriotMod() => FromHundredths(mUnit.AntiriotMod);
    public void SetAntiriotMod(float value) => mUnit.AntiriotMod = Hundredths(value);
    public void UpdateAntiriotMod(float offset) => mUnit.AntiriotMod += Hundredths(offset);

    // Against the army kinds
    public int GetDiscountHarmAggressivity() => mUnit.DiscountHarmAggressivity;
    public void SetDiscountHarmAggressivity(int value) => mUnit.DiscountHarmAggressivity = value;
    public void UpdateDiscountHarmAggressivity(int offset) => mUnit.DiscountHarmAggressivity += offset;
    public int GetDiscountHarmDefensive() => mUnit.DiscountHarmDefensive;
    public void SetDiscountHarmDefensive(int value) => mUnit.DiscountHarmDefensive = value;
    public void UpdateDiscountHarmDefensive(int offset) => mUnit.DiscountHarmDefensive += offset;
    public int GetDiscountHarmSurprise() => mUnit.DiscountHarmSurprise;
    public void SetDiscountHarmSurprise(int value) => mUnit.DiscountHarmSurprise = value;
    public void UpdateDiscountHarmSurprise(int offset) => mUnit.DiscountHarmSurprise += offset;
    public int GetDiscountHarmShoot() => mUnit.DiscountHarmShoot;
    public void SetDiscountHarmShoot(int value) => mUnit.DiscountHarmShoot = value;
    public void UpdateDiscountHarmShoot(int offset) => mUnit.DiscountHarmShoot += offset;
    public float GetDiscountHarmMagic() => mUnit.DiscountHarmMagic;
    public void SetDiscountHarmMagic(int value) => mUnit.DiscountHarmMagic = value;
    public void UpdateDiscountHarmMagic(int offset) => mUnit.DiscountHarmMagic += offset;
    public float GetArcherDamageReductionPercent() => FromHundredths(mUnit.ArcherPercentDR);
    public void SetArcherDamageReductionPercent(float value) => mUnit.ArcherPercentDR = Hundredths(value);
    public float GetMagicDamageReductionPercent() => FromHundredths(mUnit.MagicPercentDR);
    public void SetMagicDamageReductionPercent(float value) => mUnit.MagicPercentDR = Hundredths(value);

    // Against the commanders' weapons: given in hundredths, read as shares of 1.
    public float GetArtifactResistanceHarmPercent() => FromHundredths(mUnit.ArtifactResistanceHarmPercent);
    public void SetArtifactResistanceHarmPercent(float value) => mUnit.ArtifactResistanceHarmPercent = (int)value;
    public float GetArtifactResistanceHarmValue() => FromHundredths(mUnit.ArtifactResistanceHarmValue);
    public void SetArtifactResistanceHarmValue(float value) => mUnit.ArtifactResistanceHarmValue = (int)value;
    public void UpdateArtifactResistanceHarmValue(float value) => mUnit.ArtifactResistanceHarmValue += (int)value;
    public float GetArtifactResistanceCurePercent() => FromHundredths(mUnit.ArtifactResistanceCurePercent);
    public void SetArtifactResistanceCurePercent(float value) => mUnit.ArtifactResistanceCurePercent = (int)value;
    public void UpdateArtifactResistanceCurePercent(float value) => mUnit.ArtifactResistanceCurePercent += (int)value;
    public float GetArtifactResistanceCureValue() => FromHundredths(mUnit.ArtifactResistanceCureValue);
    public void SetArtifactResistanceCureValue(float value) => mUnit.ArtifactResistanceCureValue = (int)value;
    public void UpdateArtifactResistanceCureValue(float value) => mUnit.ArtifactResistanceCureValue += (int)value;

    // The heals that he receives
    public float GetCureValueCorrect() => FromHundredths(mUnit.CureValueCorrect);
    public void SetCureValueCorrect(float value) => mUnit.CureValueCorrect = Hundredths(value);
    public void UpdateCureValueCorrect(float offset) => mUnit.CureValueCorrect += Hundredths(offset);
    public float GetCureProCorrect() => FromHundredths(mUnit.CureProCorrect);
    public void SetCureProCorrect(float value) => mUnit.CureProCorrect = Hundredths(value);
    public void UpdateCureProCorrect(float offset) => mUnit.CureProCorrect += Hundredths(offset);

    public void UpdateDef(int defOffset, int mdefOffset)
    {
        mUnit.DefUpdate += defOffset;
        mUnit.MDefUpdate += mdefOffset;
    }

    /// <summary>Only one is in force at a time, until the same amount is taken away again.</summary>
    public void UpdateArtifactResistanceHarmPercent(float value)
    {
        if (mUnit.ArtifactResistanceHarmPercent == 0 || mUnit.ArtifactResistanceHarmPercent == -(int)value)
            mUnit.ArtifactResistanceHarmPercent += (int)value;
    }
}
