/*
 * Holds the receiving side of the unit's record: corrections to damage, resistance to critical
 * hits, reductions by army type, and corrections to healing. Values come in two units. The
 * correction and tenacity setters take fractions and convert them with Hundredths, while the
 * ArtifactResistance updates take hundredths already; the getters return fractions in both cases.
 * Update methods add to the stored number, so adding the negative offset undoes a change.
 */
namespace GameHost;

/// <summary>Values that modify the damage and the healing that the unit receives.</summary>
public sealed partial class AttributeManager
{
    public float GetPhyDamageCorrect() => FromHundredths(mUnit.PhyDamageCorrect);
    public void SetPhyDamageCorrect(float value) => mUnit.PhyDamageCorrect = Hundredths(value);
    /// <summary>
    /// Adds to the stored hundredths, so several changes sum up: 0.1 and then 0.2 read back as
    /// about 0.3, whereas the setter would leave 0.2.
    /// </summary>
    public void UpdatePhyDamageCorrect(float offset) => mUnit.PhyDamageCorrect += Hundredths(offset);
    public float GetMagDamageCorrect() => FromHundredths(mUnit.MagDamageCorrect);
    public void SetMagDamageCorrect(float value) => mUnit.MagDamageCorrect = Hundredths(value);
    public void UpdateMagDamageCorrect(float offset) => mUnit.MagDamageCorrect += Hundredths(offset);

    // Against critical hits
    public float GetTenacity() => FromHundredths(mUnit.Tenacity);
    public void SetTenacity(float value) => mUnit.Tenacity = Hundredths(value);
    public float GetAntiriotValue() => FromHundredths(mUnit.AntiriotValue);
    public void SetAntiriotValue(float value) => mUnit.AntiriotValue = Hundredths(value);
    public float GetAntiriotMod() => FromHundredths(mUnit.AntiriotMod);
    public void SetAntiriotMod(float value) => mUnit.AntiriotMod = Hundredths(value);

    // Against army types
    public float GetArcherDamageReductionPercent() => FromHundredths(mUnit.ArcherPercentDR);
    public void SetArcherDamageReductionPercent(float value) => mUnit.ArcherPercentDR = Hundredths(value);
    public void SetMagicDamageReductionPercent(float value) => mUnit.MagicPercentDR = Hundredths(value);

    /// <summary>
    /// Change of the damage that the unit takes from weapon skills, as a fraction: −0.2 means a fifth less. This and the next three values
    /// are set and updated in hundredths.
    /// </summary>
    public float GetArtifactResistanceHarmPercent() => FromHundredths(mUnit.ArtifactResistanceHarmPercent);
    public float GetArtifactResistanceHarmValue() => FromHundredths(mUnit.ArtifactResistanceHarmValue);
    /// <summary>
    /// The cast drops any fraction of a hundredth: 12.7 adds 12, and −0.5 adds nothing.
    /// </summary>
    public void UpdateArtifactResistanceHarmValue(float value) => mUnit.ArtifactResistanceHarmValue += (int)value;
    public float GetArtifactResistanceCurePercent() => FromHundredths(mUnit.ArtifactResistanceCurePercent);
    /// <summary>
    /// Unlike UpdateArtifactResistanceHarmPercent, this adds without looking at the present value,
    /// so changes from several sources pile up.
    /// </summary>
    public void UpdateArtifactResistanceCurePercent(float value) => mUnit.ArtifactResistanceCurePercent += (int)value;
    public float GetArtifactResistanceCureValue() => FromHundredths(mUnit.ArtifactResistanceCureValue);
    public void UpdateArtifactResistanceCureValue(float value) => mUnit.ArtifactResistanceCureValue += (int)value;

    // Healing received
    public float GetCureValueCorrect() => FromHundredths(mUnit.CureValueCorrect);
    public void SetCureValueCorrect(float value) => mUnit.CureValueCorrect = Hundredths(value);
    public void UpdateCureValueCorrect(float offset) => mUnit.CureValueCorrect += Hundredths(offset);
    public float GetCureProCorrect() => FromHundredths(mUnit.CureProCorrect);
    public void SetCureProCorrect(float value) => mUnit.CureProCorrect = Hundredths(value);
    public void UpdateCureProCorrect(float offset) => mUnit.CureProCorrect += Hundredths(offset);

    public void UpdateDef(int defOffset, int mdefOffset)
    {
        // Only the updated values change. Def and MDef keep what SetAandD stored, and a call with
        // both offsets negated restores the earlier state.
        mUnit.DefUpdate += defOffset;
        mUnit.MDefUpdate += mdefOffset;
    }
}
