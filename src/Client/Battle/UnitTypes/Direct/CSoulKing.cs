/*
 * Applies every entry of its common attack in one strike, and answers a consumed shield by casting
 * follow-ups on itself.
 */
namespace GameHost;

/// <summary>Colossus with unlimited melee range. Its shields apply follow-up effect units when they are consumed.</summary>
public sealed class CSoulKing : ImmobileBossUnit
{
    private static readonly CombatBehaviourProfile Own = Rooted with { StrikeClips = new AttackClipNames(ActionName.Attack_Name_1) };

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>
    /// Without an attribute, the follow-ups are requested for skill id 0.
    /// </summary>
    public override void ShieldDestoryCallbakc(BattleFightInfo_Attribute? attribute) =>
        CastFollowUpsOn(attribute?._sid ?? 0, UidExtType.UidExtType_End, this);

    protected override void Strike(CUnit target)
    {
        foreach (var effect in AttackEntries)
        {
            StrikeWith(effect, target);
            // An entry for one target gets no extra effect at the target's position.
            if (!effect.IsForOneTarget)
                ShowVisualEffect(effect, target, target.Position);
        }
    }
}
