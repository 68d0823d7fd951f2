using Engine;

namespace GameHost;

/// <summary>What only scripts ask of him. The battle itself uses <see cref="HitSender"/> and <see cref="FigureLook"/>.</summary>
public partial class CUnit
{
    // The skin of a look covers rider and mount, so there is none for the mount alone.
    public SceneObject? PetrifactionHorse => null;
    public SceneObject? FrozenHorse => null;
    public SceneObject? GoldStoneHorse => null;

    // These do nothing. Hits are processed in his troop's step, and soldiers avoid each other without the last two.
    public void UpdateFightInfo() { }
    public void UpdateFightInfoExt() { }
    public void SendOneFightInfo(BattleFightInfo info) { }
    public void PlayHit() { }
    public void TakeBackHand() { }
    public void SetPassiveness(ulong key, PassiveResults results, bool operation) { }
    public bool UpdateOneSkill_By_Passiveness(ulong key, PassiveResults results, bool operation) => true;
    public bool Mark_Unit_Skill_Passiveness_Flag_Part(int _psid, ulong key, PassiveResults result, bool operation) => true;
    public void SetRvoLock(bool isLock) { }
    public void SetRovAIRadius(float radius) { }

    /// <summary>All who stand within the radius, of both camps.</summary>
    public void CollectRoundAsObject(float radius, Dictionary<uint, CUnit> _dictObj) =>
        BFLogic.CollectRound(Position.X, Position.Z, radius, _dictObj, Camps.Both);

    /// <summary>Who has sent a hit. A trap is never named.</summary>
    public void AnalyzeFightInfo(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo info) =>
        (nUnit, nHero, nAmbush) = Resolve(info.Sender);

    public void AnalyzeFightInfo_Attribute(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo_Attribute attribute) =>
        (nUnit, nHero, nAmbush) = Resolve(attribute.Sender);

    public void AnalyzeFightInfo_Sequelae(ref CUnit? nUnit, ref CHero? nHero, ref CAmbush? nAmbush, BattleFightInfo_Sequelae sequela) =>
        (nUnit, nHero, nAmbush) = Resolve(sequela.Sender);

    /// <summary>
    /// Draws a skin in the material of <paramref name="sourceMaterital"/> over his figure, which the name of his model stands for.
    /// It is handed back as the rider's; any other name makes nothing.
    /// </summary>
    public void SetMaterial(string modeName, ref SceneObject? materialRole, ref SceneObject? materialHorse, SceneObject? sourceMaterital)
    {
        if (modeName != m_modeName.Replace("Dy", ""))
            return;
        var look = default(FigureLook);
        Show(ref look, sourceMaterital);
        materialRole = look.Skin ?? materialRole;
    }

    private (CUnit?, CHero?, CAmbush?) Resolve(HitSender sender) => (sender.FindUnit(BFLogic), sender.FindHero(BFLogic), null);
}
