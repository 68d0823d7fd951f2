namespace GameHost;

/// <summary>The defenders: they fight by hand, and their soul heart answers once when their hit points cross its threshold.</summary>
public abstract class CArmyDefensive : UnitType
{
    private const int SoulHeartSkill2 = 52002900;

    private readonly HpTrigger soulHeart;

    protected CArmyDefensive() => soulHeart = Has(new HpTrigger(Recurs.OncePerLife, static (skill, _) => IsSoulHeart(skill)));

    protected static UnitForm Defender { get; } =
        new() { LearnsProfession = true, StrikeClips = Clips.WithFlourish, HarmlessFlyers = true };

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        soulHeart.Check();
    }

    internal static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;
}
