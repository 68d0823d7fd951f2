using System.Globalization;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Dragon that bites or spits fire, depending on the effect unit of its attack. Its shots are stronger while it has a strengthening effect.
/// As a boss it cannot move, and its health is linked with that of its troop.
/// </summary>
public sealed class CBalckDragon : SoldierBase
{
    private static readonly ProjectileFlightProfile Fireball = ProjectileFlightProfile.MagicBall(speed: 60, angle: 0, follows: true);

    private static readonly CombatBehaviourProfile Own = new()
    {
        LearnsProfessionalSkill = true,
        Regenerates = true,
        AttackShot = Fireball,
        ShotClips = new AttackClipNames(ActionName.Attack_Name_2),
        MovesThatExtendCast = SkillMoveTypeSet.Assault,
    };

    protected internal override CombatBehaviourProfile Profile => Own;

    private bool IsStrengthened =>
        IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_StatueExt)
        || IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_Statue);

    public override bool Common_Atk_Callback(int id, SceneObject? target) => Status.isInSkilling() || base.Common_Atk_Callback(id, target);

    /// <summary>Event handler of animation clips: moves the camera to the position in the event's text, "x,z" or "x".</summary>
    public void OnCameraMoveToTarget(AnimationEvent clipEvent)
    {
        if (SceneObject.Find("Main Camera")?.Get<Camera>() is { } camera && PointOf(clipEvent.Text ?? "") is { } point)
            InstanceManager.Lua.CallIfDefined("GlobalFunc.SetPosCamer_C", point with { Y = camera.Owner.Position.Y });
    }

    /// <summary>
    /// Makes a boss immobile and links its health with that of its troop. A hit on any soldier of the troop also sets the boss to that
    /// soldier's fraction of health, and a hit on the boss does so to the last soldier. Soldiers created after the boss are not linked.
    /// </summary>
    protected override void OnSetUp()
    {
        if (m_leader != (int)MilitaryRank.brigadier)
            return;
        m_binding = true;
        foreach (var part in m_Troop!.UnitsMap.Values)
            (m_sharedUnit, part.m_sharedUnit) = (part, this);
    }

    protected override bool Shoots(CUnit target, BattleSkillInfo? effect) => effect?._trajectory == (int)Trajectory.Bullet;

    protected override void PlayAttackClip(bool isShot)
    {
        if (!isShot || !Status.isInSkilling())
            base.PlayAttackClip(isShot);
    }

    protected override void Shoot(CUnit target)
    {
        if (AttackEntries is [{ _uidExtData: { } followUps }, ..] && IsStrengthened && followUps.Find(IsStrongerShot) is { } stronger)
            Launch(Fireball, new SkillDeliveryRequest(stronger, target));
        else
            base.Shoot(target);
    }

    protected override bool CanCastWhileHeld(BattleSequenceSkillInfo skill) => skill._utype == (int)SkillsType.forcibly;

    private static bool IsStrongerShot(BattleSkillInfo followUp) =>
        followUp._uidExtType == (int)UidExtType.UidExtType_StrengthenCommonAttack;

    private static Vector3? PointOf(string text)
    {
        var comma = text.LastIndexOf(',');
        var (x, z) = comma < 0 ? (NumberOf(text), 0f) : (NumberOf(text[..comma]), NumberOf(text[(comma + 1)..]));
        return x is null || z is null ? null : new Vector3(x.Value, 0f, z.Value);
    }

    private static float? NumberOf(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}
