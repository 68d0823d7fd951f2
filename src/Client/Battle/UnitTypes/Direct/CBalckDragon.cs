using System.Globalization;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Bites or spits fire, as each entry of its attack says, and spits harder while it is strengthened. As a boss it stays in its place
/// and shares its wounds with the soldiers of its troop.
/// </summary>
public sealed class CBalckDragon : UnitType
{
    private static readonly ShotProfile Fireball = ShotProfile.MagicBall(speed: 60, angle: 0, follows: true);

    private static readonly CombatProfile Own = new()
    {
        LearnsProfession = true,
        Regenerates = true,
        AttackShot = Fireball,
        ShotClips = new AttackClips(ActionName.Attack_Name_2),
        MovesThatHoldCast = SkillMoves.Assault,
    };

    protected internal override CombatProfile Profile => Own;

    private bool IsStrengthened =>
        IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_StatueExt)
        || IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_Statue);

    public override bool Common_Atk_Callback(int id, SceneObject? target) => Status.isInSkilling() || base.Common_Atk_Callback(id, target);

    /// <summary>An event of its clips; the text is "x,z" or only "x".</summary>
    public void OnCameraMoveToTarget(AnimationEvent sent)
    {
        if (SceneObject.Find("Main Camera")?.Get<Camera>() is { } camera && PointOf(sent.Text ?? "") is { } point)
            InstanceManager.Lua.CallIfDefined("GlobalFunc.SetPosCamer_C", point with { Y = camera.Owner.Position.Y });
    }

    /// <summary>Its troop holds only those who were made before it.</summary>
    protected override void OnSetUp()
    {
        if (m_leader != (int)MilitaryRank.brigadier)
            return;
        m_binding = true;
        foreach (var part in m_Troop!.UnitsMap.Values)
            (m_sharedUnit, part.m_sharedUnit) = (part, this);
    }

    protected override bool Shoots(CUnit target, BattleSkillInfo? entry) => entry?._trajectory == (int)Trajectory.Bullet;

    protected override void PlayAttackClip(bool isShot)
    {
        if (!isShot || !Status.isInSkilling())
            base.PlayAttackClip(isShot);
    }

    protected override void Shoot(CUnit target)
    {
        if (AttackEntries is [{ _uidExtData: { } followUps }, ..] && IsStrengthened && followUps.Find(IsStrongerShot) is { } stronger)
            Launch(Fireball, new AimedEntry(stronger, target));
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
