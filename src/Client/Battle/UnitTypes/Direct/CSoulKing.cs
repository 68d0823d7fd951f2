namespace GameHost;

/// <summary>His blows reach any distance, and a shield of his that is used up bursts.</summary>
public sealed class CSoulKing : Colossus
{
    private static readonly CombatProfile Own = Rooted with { StrikeClips = new AttackClips(ActionName.Attack_Name_1) };

    protected internal override CombatProfile Profile => Own;

    public override void ShieldDestoryCallbakc(BattleFightInfo_Attribute? attribute) =>
        FollowUpOn(attribute?._sid ?? 0, UidExtType.UidExtType_End, this);

    protected override void Strike(CUnit target)
    {
        foreach (var entry in AttackEntries)
        {
            StrikeWith(entry, target);
            if (!entry.IsForOneTarget)
                ShowCourse(entry, target, target.Position);
        }
    }
}
