namespace GameHost;

/// <summary>The numbers that a cheat would look for. Where scripts show one, a plain copy holds what was last written.</summary>
public partial class CunitBase
{
    public int mShowMaxHp, mShowCurHp, m_ShowAtk, m_ShowAtkExt, mShowDefUpdate, mShowMDefUpdate, m_show_def_Update_Near_Ext;
    public int m_show_def_Update_Long_Ext, m_showDiscountHarmAggressivity, m_showDiscountHarmDefensive, m_showDiscountHarmSurprise;
    public int m_showDiscountHarmShoot, m_showDiscountHarmMagic, m_soulCountShow, m_soulAdditionATKShow, mShowATKSpeed;
    public int m_showArcherPercentDR, m_showMagicPercentDR, m_showMagicPercentUS, m_showArtifactResistanceHarmPercentKey;
    public int m_showArtifactResistanceHarmValue, m_showArtifactResistanceCurePercent, m_showArtifactResistanceCureValue;

    private MaskedNumbers masked;

    // Hit points, mana, attack and defence. "Base" and the plain name are as spawned, "Update" is what counts now.
    public int BaseHP { get => masked.BaseHP.Value; set => masked.BaseHP.Value = value; }

    public int MaxHp
    {
        get => masked.MaxHp.Value;
        set
        {
            masked.MaxHp.Value = mShowMaxHp = value;
            PassivesAreDue = true;
        }
    }

    public int CurHp
    {
        get => hitPoints.Value;
        set
        {
            hitPoints.Value = mShowCurHp = value;
            PassivesAreDue = true;
        }
    }

    public int MaxMp { get => masked.MaxMp.Value; set => masked.MaxMp.Value = value; }
    public int CurMp { get => masked.CurMp.Value; set => masked.CurMp.Value = value; }
    public int BaseATK { get => masked.BaseATK.Value; set => masked.BaseATK.Value = value; }
    public int Atk { get => masked.Atk.Value; set => masked.Atk.Value = m_ShowAtk = value; }
    public int AtkExt { get => masked.AtkExt.Value; set => masked.AtkExt.Value = m_ShowAtkExt = value; }
    public int BaseDEF { get => masked.BaseDEF.Value; set => masked.BaseDEF.Value = value; }
    public int Def { get => masked.Def.Value; set => masked.Def.Value = value; }
    public int DefUpdate { get => masked.DefUpdate.Value; set => masked.DefUpdate.Value = mShowDefUpdate = value; }
    public int MDef { get => masked.MDef.Value; set => masked.MDef.Value = value; }
    public int MDefUpdate { get => masked.MDefUpdate.Value; set => masked.MDefUpdate.Value = mShowMDefUpdate = value; }

    // Added defence against attackers from near and from afar.

    public int DefUpdateNearExt
    {
        get => masked.DefUpdateNearExt.Value;
        set => masked.DefUpdateNearExt.Value = m_show_def_Update_Near_Ext = value;
    }

    public int DefUpdateLongExt
    {
        get => masked.DefUpdateLongExt.Value;
        set => masked.DefUpdateLongExt.Value = m_show_def_Update_Long_Ext = value;
    }

    // Less harm from each of the five army kinds.

    public int DiscountHarmAggressivity
    {
        get => masked.DiscountHarmAggressivity.Value;
        set => masked.DiscountHarmAggressivity.Value = m_showDiscountHarmAggressivity = value;
    }

    public int DiscountHarmDefensive
    {
        get => masked.DiscountHarmDefensive.Value;
        set => masked.DiscountHarmDefensive.Value = m_showDiscountHarmDefensive = value;
    }

    public int DiscountHarmSurprise
    {
        get => masked.DiscountHarmSurprise.Value;
        set => masked.DiscountHarmSurprise.Value = m_showDiscountHarmSurprise = value;
    }

    public int DiscountHarmShoot
    {
        get => masked.DiscountHarmShoot.Value;
        set => masked.DiscountHarmShoot.Value = m_showDiscountHarmShoot = value;
    }

    public int DiscountHarmMagic
    {
        get => masked.DiscountHarmMagic.Value;
        set => masked.DiscountHarmMagic.Value = m_showDiscountHarmMagic = value;
    }

    // Souls collected, and the attack they add.
    public int SoulCount { get => masked.SoulCount.Value; set => masked.SoulCount.Value = m_soulCountShow = value; }
    public int SoulAdditionATK { get => masked.SoulAdditionATK.Value; set => masked.SoulAdditionATK.Value = m_soulAdditionATKShow = value; }

    // In tenths.
    public int BaseATKSpeed { get => masked.BaseATKSpeed.Value; set => masked.BaseATKSpeed.Value = mShowATKSpeed = value; }

    // All that follow are in hundredths. Heals received, and heals given ("To").
    public int CureProCorrect { get => masked.CureProCorrect.Value; set => masked.CureProCorrect.Value = value; }
    public int CureValueCorrect { get => masked.CureValueCorrect.Value; set => masked.CureValueCorrect.Value = value; }
    public int CureToProCorrect { get => masked.CureToProCorrect.Value; set => masked.CureToProCorrect.Value = value; }
    public int CureToValueCorrect { get => masked.CureToValueCorrect.Value; set => masked.CureToValueCorrect.Value = value; }

    // Critical hits, and the defence against them.
    public int BaseCritValue { get => masked.BaseCritValue.Value; set => masked.BaseCritValue.Value = value; }
    public int CritValue { get => masked.CritValue.Value; set => masked.CritValue.Value = value; }
    public int AntiriotValue { get => masked.AntiriotValue.Value; set => masked.AntiriotValue.Value = value; }
    public int AntiriotMod { get => masked.AntiriotMod.Value; set => masked.AntiriotMod.Value = value; }
    public int Tenacity { get => masked.Tenacity.Value; set => masked.Tenacity.Value = value; }
    public int TenacityBite { get => masked.TenacityBite.Value; set => masked.TenacityBite.Value = value; }

    // Hitting, and getting through armour.
    public int BaseHitRate { get => masked.BaseHitRate.Value; set => masked.BaseHitRate.Value = value; }
    public int HitRate { get => masked.HitRate.Value; set => masked.HitRate.Value = value; }
    public int HitRateMod { get => masked.HitRateMod.Value; set => masked.HitRateMod.Value = value; }
    public int ArmorBreakValue { get => masked.ArmorBreakValue.Value; set => masked.ArmorBreakValue.Value = value; }
    public int ArmorBreakPercent { get => masked.ArmorBreakPercent.Value; set => masked.ArmorBreakPercent.Value = value; }

    // Damage taken: by its type, from archers, from magic, and from magic unique skills.
    public int MagDamageCorrect { get => masked.MagDamageCorrect.Value; set => masked.MagDamageCorrect.Value = value; }
    public int PhyDamageCorrect { get => masked.PhyDamageCorrect.Value; set => masked.PhyDamageCorrect.Value = value; }
    public int ArcherPercentDR { get => masked.ArcherPercentDR.Value; set => masked.ArcherPercentDR.Value = m_showArcherPercentDR = value; }
    public int MagicPercentDR { get => masked.MagicPercentDR.Value; set => masked.MagicPercentDR.Value = m_showMagicPercentDR = value; }
    public int MagicPercentUS { get => masked.MagicPercentUS.Value; set => masked.MagicPercentUS.Value = m_showMagicPercentUS = value; }

    // Resistance to the commanders' weapons.

    public int ArtifactResistanceHarmPercent
    {
        get => masked.ArtifactResistanceHarmPercent.Value;
        set => masked.ArtifactResistanceHarmPercent.Value = m_showArtifactResistanceHarmPercentKey = value;
    }

    public int ArtifactResistanceHarmValue
    {
        get => masked.ArtifactResistanceHarmValue.Value;
        set => masked.ArtifactResistanceHarmValue.Value = m_showArtifactResistanceHarmValue = value;
    }

    public int ArtifactResistanceCurePercent
    {
        get => masked.ArtifactResistanceCurePercent.Value;
        set => masked.ArtifactResistanceCurePercent.Value = m_showArtifactResistanceCurePercent = value;
    }

    public int ArtifactResistanceCureValue
    {
        get => masked.ArtifactResistanceCureValue.Value;
        set => masked.ArtifactResistanceCureValue.Value = m_showArtifactResistanceCureValue = value;
    }

    /// <summary>Kept together, so that a new life clears them all at once.</summary>
    private struct MaskedNumbers
    {
        public MaskedInt BaseHP, MaxHp, MaxMp, CurMp, BaseATK, Atk, AtkExt, BaseDEF, Def, DefUpdate, MDef, MDefUpdate;
        public MaskedInt DefUpdateNearExt, DefUpdateLongExt;
        public MaskedInt DiscountHarmAggressivity, DiscountHarmDefensive, DiscountHarmSurprise, DiscountHarmShoot, DiscountHarmMagic;
        public MaskedInt SoulCount, SoulAdditionATK;
        public MaskedInt BaseATKSpeed;
        public MaskedInt CureProCorrect, CureValueCorrect, CureToProCorrect, CureToValueCorrect;
        public MaskedInt BaseCritValue, CritValue, AntiriotValue, AntiriotMod, Tenacity, TenacityBite;
        public MaskedInt BaseHitRate, HitRate, HitRateMod, ArmorBreakValue, ArmorBreakPercent;
        public MaskedInt MagDamageCorrect, PhyDamageCorrect, ArcherPercentDR, MagicPercentDR, MagicPercentUS;
        public MaskedInt ArtifactResistanceHarmPercent, ArtifactResistanceHarmValue, ArtifactResistanceCurePercent;
        public MaskedInt ArtifactResistanceCureValue;
    }
}
