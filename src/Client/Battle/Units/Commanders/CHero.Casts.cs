using System.Collections;
using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>The three kinds of cast: weapon, hero's skill and combo. Each aims, pays its cost and starts to deliver effect units.</summary>
public sealed partial class CHero
{
    private const float GodLightSeconds = 4.5f;

    /// <summary>
    /// Value of a skill's <c>_isBehined</c>: the skill starts straight
    /// behind its target point, as far away from it as the commander stands.
    /// </summary>
    private const int FromTheLine = 1;

    /// <summary>
    /// Value of a skill's <c>_isBehined</c>: the skill starts at the commander
    /// itself. With all values except this and 1, it starts at its target point.
    /// </summary>
    private const int FromTheCommander = 2;

    private LuaFunction? godSkillUsed;

    /// <summary>Sets the function that is called after each cast of the hero's skill.</summary>
    public void SetUseGodSkillCallback(LuaFunction? nCallback)
    {
        RemovAddTroopsCallback();
        godSkillUsed = nCallback;
    }

    /// <summary>Removes the function set by <see cref="SetUseGodSkillCallback"/>.</summary>
    public void RemovAddTroopsCallback()
    {
        godSkillUsed?.Dispose();
        godSkillUsed = null;
    }

    /// <summary>
    /// Removes and returns the function that is called after each cast of the hero's skill, to pass it to the commander that replaces this
    /// one when the battle is tried again.
    /// </summary>
    internal LuaFunction? DetachCallback()
    {
        var callback = godSkillUsed;
        godSkillUsed = null;
        return callback;
    }

    /// <summary>Casts a skill whose cooldown is over, once per destination. Returns false if a destination has no target.</summary>
    /// <param name="goal">Where the skill lands: the camp's marker, or another object to fix a point that the skill's
    /// own aim cannot change.</param>
    public bool UseSkill_Hero(int _sid, SceneObject? goal, SceneObject? targetObj = null)
    {
        if (goal is null || Find(_sid) is not { _enable: true } skill || cooldowns.Find(skill) is not { IsReady: true } cooldown)
            return false;
        ClearDictTroop();
        for (var pass = 0; pass < PassCount(skill); pass++)
        {
            if (!SelectTargetObject_Auto(_sid, camp) && !IsGodSkill(_sid))
                return false;
            cooldown.Restart();
            ShowSkill(skill, goal);
            SendEffects(skill, goal, SkillEffectTimingExtensions.ListedDelayFor);
            if (IsWeaponSkill(_sid))
                UpdateSkillLink(_sid, goal.Position);
            ShakeCamera(skill, mayFlash: IsGodSkill(_sid));
        }
        MoveToMarker(goal);
        foreach (var extension in skill._battleSkillInfoExtVec.AsSpanOrEmpty())
            UseSkill_Hero(extension, goal, targetObj);
        return true;
    }

    /// <summary>Casts the hero's skill, which uses all energy, whether or not it finds a target.</summary>
    /// <inheritdoc cref="UseSkill_Hero"/>
    public bool UseGodSkill_Hero(int _sid, SceneObject? goal, SceneObject? targetObj = null)
    {
        if (goal is null || Find(_sid) is not { _enable: true } skill || !IsCharged)
            return false;
        SpendEnergy();
        ClearDictTroop();
        SelectTargetObject_Auto(_sid, camp);
        for (var pass = 0; pass < PassCount(skill); pass++)
            ShowSkill(skill, goal);
        SendEffects(skill, goal, SkillEffectTimingExtensions.ListedDelayFor);
        ShakeCamera(skill, mayFlash: true);
        MoveToMarker(goal);
        godSkillUsed?.Notify(godSkillUsed);
        return true;
    }

    private static int PassCount(BattleSequenceSkillInfo skill) => Math.Max(1, skill._destinationCount);

    private void UseSkillLink_Hero(int _sid, SceneObject goal)
    {
        if (LinkSkillsDic.GetValueOrDefault(_sid) is not { _enable: true } skill)
            return;
        ClearDictTroop();
        for (var pass = 0; pass < PassCount(skill); pass++)
            if (SelectTargetObject_Manual(_sid, LinkSkillsDic, camp, skill._destinationType, nLink: true))
                ShowSkill(skill, goal);
        SendEffects(skill, goal, SkillEffectTimingExtensions.EvenDelayFor);
    }

    private void MoveToMarker(SceneObject goal) => goal.Position = (Battlefield.GetGoal(camp) ?? goal).Position;

    private Place GetGoldPos(SceneObject goal, int isBehined)
    {
        if (isBehined is not (FromTheLine or FromTheCommander))
            return new Place(goal.Position, goal.Rotation);
        artifactLinePos.Rotation = Owner.Rotation;
        artifactLinePos.Position = isBehined == FromTheCommander
            ? Owner.Position
            : goal.Position - Owner.Forward * Vector3.Distance(goal.Position, Owner.Position);
        return new Place(artifactLinePos.Position, artifactLinePos.Rotation);
    }

    private void ShowSkill(BattleSequenceSkillInfo skill, SceneObject goal)
    {
        if (skill._effectMode.IsResourceName() && !skipStatus)
            StartRoutine(PlaySkillTop_TakeHand_IE(skill, GetGoldPos(goal, skill._isBehined)));
    }

    private IEnumerator PlaySkillTop_TakeHand_IE(BattleSequenceSkillInfo skill, Place place)
    {
        yield return Wait.StepsFor(skill._delay_takehand);
        if (skill._isBindingCamera != 0)
            player.Play(skill._effectMode, skill._sustainTime, Camera.Main?.Owner);
        else
            place.ApplyTo(player.Play(skill._effectMode, skill._sustainTime, Owner.Parent));
    }

    private void ShakeCamera(BattleSequenceSkillInfo skill, bool mayFlash)
    {
        if (skipStatus)
            return;
        if (mayFlash && skill._cartoonType == 1)
            StartRoutine(OnCameraBlackFlash());
        if (skill._shake >= 1f)
            StartRoutine(Executor.OnShakeHero(skill._delay_logic + skill._delay_shakeTime, skill._shake, skill._shakeAngle));
    }

    private IEnumerator OnCameraBlackFlash()
    {
        SwitchGodLight(true);
        yield return Wait.Seconds(GodLightSeconds);
        SwitchGodLight(false);
    }

    private void SwitchGodLight(bool isOn)
    {
        if (battleManager?.GetLight_God() is { IsDestroyed: false } light)
            light.Active = isOn;
    }

    private readonly record struct Place(Vector3 Position, Quaternion Rotation)
    {
        public void ApplyTo(SceneObject? sceneObject)
        {
            sceneObject?.Position = Position;
            sceneObject?.Rotation = Rotation;
        }
    }
}
