namespace GameHost;

/// <summary>Values that are obfuscated in memory, as a protection against cheating. Those that scripts display have a plain copy.</summary>
public partial class CunitBase
{
    /// <summary>
    /// The setters below write these fields, but the getters read only the masked values. A change
    /// made here alone therefore alters no property and is overwritten at that property's next
    /// write. Clearing the masked struct leaves these copies as they are until then.
    /// </summary>
    public int mShowMaxHp, mShowCurHp, m_ShowAtk, m_ShowAtkExt, mShowDefUpdate, mShowMDefUpdate, m_show_def_Update_Near_Ext;
    public int m_show_def_Update_Long_Ext, m_showDiscountHarmAggressivity, m_showDiscountHarmDefensive, m_showDiscountHarmSurprise;
    public int m_showDiscountHarmShoot, m_showDiscountHarmMagic, m_soulCountShow, m_soulAdditionATKShow, mShowATKSpeed;
    public int m_showArcherPercentDR, m_showMagicPercentDR, m_showMagicPercentUS, m_showArtifactResistanceHarmPercentKey;
    public int m_showArtifactResistanceHarmValue, m_showArtifactResistanceCurePercent, m_showArtifactResistanceCureValue;

    /// <summary>
    /// Each value is stored XORed with its own key, picked at its first write. With a key of 7, for
    /// example, 100 is stored as 99, and 99 ^ 7 gives 100 again. The field cannot be readonly,
    /// because the setters change the nested structs in place.
    /// </summary>
    private ObfuscatedStats obfuscated;

    // Hit points, mana, attack and defence. "Base" and the plain name are the values at spawn, "Update" is the current value.
    public int BaseHP { get => obfuscated.BaseHP.Value; set => obfuscated.BaseHP.Value = value; }

    /// <summary>
    /// Writing the maximum does not touch CurHp, so a caller that lowers it below the current hit
    /// points has to deal with the difference.
    /// </summary>
    public int MaxHp
    {
        get => obfuscated.MaxHp.Value;
        set
        {
            obfuscated.MaxHp.Value = mShowMaxHp = value;
            // Set even if the value stays the same. It is a single flag for the soldier, so
            // several writes before the next step raise it just once.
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

    /// <summary>
    /// Unlike the hit points, mana has no plain copy and does not set PassivesAreDue.
    /// </summary>
    public int MaxMp { get => obfuscated.MaxMp.Value; set => obfuscated.MaxMp.Value = value; }
    public int CurMp { get => obfuscated.CurMp.Value; set => obfuscated.CurMp.Value = value; }
    public int BaseATK { get => obfuscated.BaseATK.Value; set => obfuscated.BaseATK.Value = value; }
    public int Atk { get => obfuscated.Atk.Value; set => obfuscated.Atk.Value = m_ShowAtk = value; }
    public int AtkExt { get => obfuscated.AtkExt.Value; set => obfuscated.AtkExt.Value = m_ShowAtkExt = value; }
    public int BaseDEF { get => obfuscated.BaseDEF.Value; set => obfuscated.BaseDEF.Value = value; }
    public int Def { get => obfuscated.Def.Value; set => obfuscated.Def.Value = value; }
    /// <summary>
    /// For defence, the display follows the current values: DefUpdate and MDefUpdate refresh a
    /// plain copy, while Def and MDef have none.
    /// </summary>
    public int DefUpdate { get => obfuscated.DefUpdate.Value; set => obfuscated.DefUpdate.Value = mShowDefUpdate = value; }
    public int MDef { get => obfuscated.MDef.Value; set => obfuscated.MDef.Value = value; }
    public int MDefUpdate { get => obfuscated.MDefUpdate.Value; set => obfuscated.MDefUpdate.Value = mShowMDefUpdate = value; }

    // Additional defence against melee and ranged attackers.

    public int DefUpdateNearExt
    {
        get => obfuscated.DefUpdateNearExt.Value;
        set => obfuscated.DefUpdateNearExt.Value = m_show_def_Update_Near_Ext = value;
    }

    public int DefUpdateLongExt
    {
        get => obfuscated.DefUpdateLongExt.Value;
        set => obfuscated.DefUpdateLongExt.Value = m_show_def_Update_Long_Ext = value;
    }

    // Damage reduction against each of the five army kinds.

    public int DiscountHarmAggressivity
    {
        get => obfuscated.DiscountHarmAggressivity.Value;
        set => obfuscated.DiscountHarmAggressivity.Value = m_showDiscountHarmAggressivity = value;
    }

    public int DiscountHarmDefensive
    {
        get => obfuscated.DiscountHarmDefensive.Value;
        set => obfuscated.DiscountHarmDefensive.Value = m_showDiscountHarmDefensive = value;
    }

    public int DiscountHarmSurprise
    {
        get => obfuscated.DiscountHarmSurprise.Value;
        set => obfuscated.DiscountHarmSurprise.Value = m_showDiscountHarmSurprise = value;
    }

    public int DiscountHarmShoot
    {
        get => obfuscated.DiscountHarmShoot.Value;
        set => obfuscated.DiscountHarmShoot.Value = m_showDiscountHarmShoot = value;
    }

    public int DiscountHarmMagic
    {
        get => obfuscated.DiscountHarmMagic.Value;
        set => obfuscated.DiscountHarmMagic.Value = m_showDiscountHarmMagic = value;
    }

    // Souls collected, and the attack that they add.
    public int SoulCount { get => obfuscated.SoulCount.Value; set => obfuscated.SoulCount.Value = m_soulCountShow = value; }
    public int SoulAdditionATK { get => obfuscated.SoulAdditionATK.Value; set =>
        obfuscated.SoulAdditionATK.Value = m_soulAdditionATKShow = value; }

    // In tenths.
    public int BaseATKSpeed { get => obfuscated.BaseATKSpeed.Value; set => obfuscated.BaseATKSpeed.Value = mShowATKSpeed = value; }

    // All values below are in hundredths. Corrections of healing received, and of healing given ("To").
    public int CureProCorrect { get => obfuscated.CureProCorrect.Value; set => obfuscated.CureProCorrect.Value = value; }
    /// <summary>
    /// The int is stored as given: a correction of 0.25 has to be passed as 25 and divided by 100
    /// after reading. Cast to int without scaling, 0.25 would become 0.
    /// </summary>
    public int CureValueCorrect { get => obfuscated.CureValueCorrect.Value; set => obfuscated.CureValueCorrect.Value = value; }
    public int CureToProCorrect { get => obfuscated.CureToProCorrect.Value; set => obfuscated.CureToProCorrect.Value = value; }
    public int CureToValueCorrect { get => obfuscated.CureToValueCorrect.Value; set => obfuscated.CureToValueCorrect.Value = value; }

    // Critical hits, and resistance to them.
    public int BaseCritValue { get => obfuscated.BaseCritValue.Value; set => obfuscated.BaseCritValue.Value = value; }
    public int CritValue { get => obfuscated.CritValue.Value; set => obfuscated.CritValue.Value = value; }
    public int AntiriotValue { get => obfuscated.AntiriotValue.Value; set => obfuscated.AntiriotValue.Value = value; }
    public int AntiriotMod { get => obfuscated.AntiriotMod.Value; set => obfuscated.AntiriotMod.Value = value; }
    public int Tenacity { get => obfuscated.Tenacity.Value; set => obfuscated.Tenacity.Value = value; }
    public int TenacityBite { get => obfuscated.TenacityBite.Value; set => obfuscated.TenacityBite.Value = value; }

    // Hit rate and armour penetration.
    public int BaseHitRate { get => obfuscated.BaseHitRate.Value; set => obfuscated.BaseHitRate.Value = value; }
    /// <summary>
    /// Stored independently of BaseHitRate and HitRateMod: writing one of the three does not
    /// recalculate the others.
    /// </summary>
    public int HitRate { get => obfuscated.HitRate.Value; set => obfuscated.HitRate.Value = value; }
    public int HitRateMod { get => obfuscated.HitRateMod.Value; set => obfuscated.HitRateMod.Value = value; }
    public int ArmorBreakValue { get => obfuscated.ArmorBreakValue.Value; set => obfuscated.ArmorBreakValue.Value = value; }
    public int ArmorBreakPercent { get => obfuscated.ArmorBreakPercent.Value; set => obfuscated.ArmorBreakPercent.Value = value; }

    // Damage taken: by damage type, from archers, from magic, and from magic unique skills.
    public int MagDamageCorrect { get => obfuscated.MagDamageCorrect.Value; set => obfuscated.MagDamageCorrect.Value = value; }
    public int PhyDamageCorrect { get => obfuscated.PhyDamageCorrect.Value; set => obfuscated.PhyDamageCorrect.Value = value; }
    public int ArcherPercentDR { get => obfuscated.ArcherPercentDR.Value; set =>
        obfuscated.ArcherPercentDR.Value = m_showArcherPercentDR = value; }
    public int MagicPercentDR { get => obfuscated.MagicPercentDR.Value; set =>
        obfuscated.MagicPercentDR.Value = m_showMagicPercentDR = value; }
    public int MagicPercentUS { get => obfuscated.MagicPercentUS.Value; set =>
        obfuscated.MagicPercentUS.Value = m_showMagicPercentUS = value; }

    // Resistance to the commanders' weapons.

    public int ArtifactResistanceHarmPercent
    {
        get => obfuscated.ArtifactResistanceHarmPercent.Value;
        // Despite the ending of its name, the plain field receives the same percentage as the
        // masked value, not a masking key.
        set => obfuscated.ArtifactResistanceHarmPercent.Value = m_showArtifactResistanceHarmPercentKey = value;
    }

    public int ArtifactResistanceHarmValue
    {
        get => obfuscated.ArtifactResistanceHarmValue.Value;
        set => obfuscated.ArtifactResistanceHarmValue.Value = m_showArtifactResistanceHarmValue = value;
    }

    public int ArtifactResistanceCurePercent
    {
        get => obfuscated.ArtifactResistanceCurePercent.Value;
        set => obfuscated.ArtifactResistanceCurePercent.Value = m_showArtifactResistanceCurePercent = value;
    }

    public int ArtifactResistanceCureValue
    {
        get => obfuscated.ArtifactResistanceCureValue.Value;
        set => obfuscated.ArtifactResistanceCureValue.Value = m_showArtifactResistanceCureValue = value;
    }

    /// <summary>One struct, so that a new life can clear all values at once.</summary>
    private struct ObfuscatedStats
    {
        /// <summary>
        /// After a reset to default, each member reads 0 and picks a new key at its next write. The
        /// members are fields because a property would return a copy, on which the compiler does
        /// not allow Value to be set. A value added here is cleared by init with no further code,
        /// but a plain copy of it is not.
        /// </summary>
        public ObfuscatedInt BaseHP, MaxHp, MaxMp, CurMp, BaseATK, Atk, AtkExt, BaseDEF, Def, DefUpdate, MDef, MDefUpdate;
        public ObfuscatedInt DefUpdateNearExt, DefUpdateLongExt;
        public ObfuscatedInt DiscountHarmAggressivity, DiscountHarmDefensive, DiscountHarmSurprise, DiscountHarmShoot, DiscountHarmMagic;
        public ObfuscatedInt SoulCount, SoulAdditionATK;
        public ObfuscatedInt BaseATKSpeed;
        public ObfuscatedInt CureProCorrect, CureValueCorrect, CureToProCorrect, CureToValueCorrect;
        public ObfuscatedInt BaseCritValue, CritValue, AntiriotValue, AntiriotMod, Tenacity, TenacityBite;
        public ObfuscatedInt BaseHitRate, HitRate, HitRateMod, ArmorBreakValue, ArmorBreakPercent;
        public ObfuscatedInt MagDamageCorrect, PhyDamageCorrect, ArcherPercentDR, MagicPercentDR, MagicPercentUS;
        public ObfuscatedInt ArtifactResistanceHarmPercent, ArtifactResistanceHarmValue, ArtifactResistanceCurePercent;
        public ObfuscatedInt ArtifactResistanceCureValue;
    }
}
