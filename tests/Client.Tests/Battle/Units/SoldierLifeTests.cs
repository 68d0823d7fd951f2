/*
 * Follows soldiers through spawning, pausing, death, withdrawal and reuse, and checks the status,
 * animation, skins, target search and conditions that go with these. Each test gets its own small
 * battle, adds soldiers and dummies to it and advances it in fixed steps, often with
 * FirstStepWhere, which reports the step at which something becomes true. Since objects are
 * pooled, several tests dirty a soldier on purpose and expect nothing of it to survive.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class SoldierLifeTests : IDisposable
{
    private readonly UnitTestBattle ring = new();

    public void Dispose() => ring.Dispose();

    [Fact]
    public void A_second_life_starts_like_the_first()
    {
        var (soldier, other) = (ring.AddSoldier(nameof(RecordingUnit)), ring.AddSoldier(nameof(RecordingUnit)));
        // Sets as much state as possible that one life could leave to the next, including links in
        // both directions and actions that are still scheduled.
        soldier.m_CharmStatus = soldier.m_ghost = soldier.m_jump = soldier.m_impact = soldier.m_SudenStrike = soldier.iResurgence = true;
        soldier.m_sharedUnit = other;
        other.m_sharedUnit = soldier;
        soldier.m_strikeBackTarget = other;
        soldier.CurTargetUnit = other;
        (soldier.SoulCount, soldier.m_skillCount) = (-5, 3);
        soldier.ObserveList.Add(other);
        soldier.SetAnimatorPause();
        soldier.ShowFrozenMaterial();
        soldier.SetSkip(true);
        soldier.SetUnitDead(true, 1f);
        soldier.GetStatusManager().ChangeAnimation(ActionName.Transition_Name, 0.2f, 0.2f);
        ring.Battle.Director.Withdraw_A_War(soldier.tID, SceneName.Battle);

        // The pool must hand out the very same object, or the checks below would only describe a
        // new soldier.
        Assert.Same(soldier, ring.AddSoldier(nameof(RecordingUnit)));
        // Longer than the death after 1 second and the animation change scheduled above, so either
        // would show if it had outlived the withdrawal.
        ring.Battle.Seconds(1.5f);

        Assert.False(soldier.m_CharmStatus || soldier.m_ghost || soldier.m_jump || soldier.m_impact || soldier.m_SudenStrike);
        Assert.False(soldier.iResurgence || soldier.IsFrozen || soldier.m_skipStatus || soldier.UnitIsDead());
        // The other soldier was not withdrawn, yet his link to this one must be gone too.
        Assert.All([soldier.m_sharedUnit, other.m_sharedUnit, soldier.m_strikeBackTarget, soldier.CurTargetUnit], Assert.Null);
        Assert.Equal((0, 0, 0), (soldier.SoulCount, soldier.m_skillCount, soldier.ObserveList.Count));
        var status = soldier.GetStatusManager();
        Assert.Equal((ActionName.FightIdle_Name, 1f), (status.GetActionName(), status.GetAnimatorSpeed()));
        Assert.True(soldier.Owner.Get<ModelRenderer>()!.Enabled && soldier.Owner.Get<CapsuleCollider>()!.Enabled);
        Assert.NotNull(soldier.GetProvider<UnitNavMeshController>());
    }

    [Fact]
    public void Figures_reused_by_another_unit_type_are_fully_reset()
    {
        var first = ring.AddSoldier(nameof(RecordingUnit));
        // Compared with the count after reuse, to catch components that the second unit type adds
        // again or leaves behind.
        var parts = first.Owner.Components.Count;
        ring.Clear();

        var second = ring.AddSoldier(nameof(CFootman));
        ring.Steps(2);

        Assert.Equal((first.Owner, parts), (second.Owner, second.Owner.Components.Count));
        Assert.Single(second.Owner.Children, child => child.Name.StartsWith("HpSlider"));
    }

    [Fact]
    public void Units_die_unless_paused_and_leave_unless_they_revive()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        var status = soldier.GetStatusManager();
        soldier.SetPause(true);
        // Pausing twice is deliberate: a single SetPause(false) must be enough to resume, so
        // pauses are not counted.
        soldier.SetPause(true);
        soldier.iResurgence = true;
        UnitTestBattle.Kill(soldier);
        ring.Steps(5);
        // While paused he neither takes the dead status nor becomes due for removal, although he
        // has been killed.
        Assert.False(status.JudgeStatus(ROLE_STATE.Dead) || soldier.To_Be_Destroyed);

        soldier.SetPause(false);
        ring.Steps(5);
        // A dead soldier must not switch to the victory animation.
        soldier.ShowVictory();
        Assert.Equal((ActionName.Dead_Name, 1f), (status.ani!.CurrentState, status.GetAnimatorSpeed()));
        Assert.False(soldier.Owner.Get<CapsuleCollider>()!.Enabled);

        var statue = ring.AddSoldier(nameof(RecordingUnit));
        statue.iResurgence = true;
        // Without the action, death takes effect at once and the animator stays in its idle state.
        statue.SetUnitDead(isPlayAction: false, 0f);
        Assert.Equal((true, ActionName.Idle_Name), (statue.UnitIsDestroy(), statue.GetStatusManager().ani!.CurrentState));
    }

    [Fact]
    public void Scheduled_actions_run_in_their_fixed_step()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        var status = soldier.GetStatusManager();
        // Schedules three things at different times. They are checked in order of time below,
        // because each search moves the battle forward.
        soldier.SetVoidUnit(false, 0.5f);
        status.ChangeAnimation(ActionName.Transition_Name_1, 0.1f, 0.3f);
        soldier.SetUnitDead(true, 1f);

        Assert.True(status.isInTransition() && status.isInSequenceSkill() && !status.CanFindPathTarget());
        // With 50 steps per second, 0.1 seconds are 5 steps and the change is seen at the sixth.
        // Likewise 0.5 seconds give 26 and 1 second gives 51, all counted from the same start.
        Assert.Equal(6, ring.FirstStepWhere(() => status.GetActionName() == ActionName.Skill_Name_1));
        Assert.Equal(Time.StepsFor(0.1f + 0.3f), ring.FirstStepWhere(status.IsSkillEndAction));
        Assert.Equal(26, ring.FirstStepWhere(() => !soldier.m_BehaviorTreeReady));
        Assert.Equal(51, ring.FirstStepWhere(soldier.UnitIsDead));
    }

    [Fact]
    public void Units_start_running_only_from_their_stance_and_skipped_clips_are_only_recorded()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        var status = soldier.GetStatusManager();
        foreach (var posture in Enum.GetValues<ROLE_STATE>())
        {
            // Sets the status without playing a clip. It is needed in each round, because a
            // successful PlayRun changes the status.
            status.ChangeAction(posture, isPlayAction: false);
            Assert.Equal(posture is ROLE_STATE.FightIdle or ROLE_STATE.Walk, status.PlayRun(MoveType.Normal_Move));
        }
        status.ChangeAction(ROLE_STATE.Run, isPlayAction: true);
        // The animation runs at the current speed divided by the base speed, so double speed gives
        // 2. A negative speed counts as 1, which keeps the clip from running backwards.
        foreach (var (speed, moves) in new[] { (2f * soldier.m_Speed, 2f * soldier.m_Speed), (-3f, 1f) })
        {
            soldier.m_Speed_Update = speed;
            ring.Steps(1);
            Assert.Equal(moves / soldier.m_Speed, status.GetAnimatorSpeed());
        }

        status.PlayFightIdle(iForce: true);
        soldier.SetSkip(true);
        status.PlayAttack();
        // The attack is recorded in the status while the animator stays on the earlier clip.
        Assert.Equal((true, ActionName.FightIdle_Name), (status.isInAction(), status.ani!.CurrentState));
    }

    [Fact]
    public void Rage_is_displayed_for_its_full_time_even_after_the_wave()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        ring.Battle.Run("Screens.Show 'Fight'");

        soldier.ShowRage(new BattleFightInfo_Attribute { _time = 2f });
        // Neither clearing the unit nor resetting the battle may cut the display short: 2 seconds
        // are 100 steps, and one more is tolerated.
        soldier.ClearUnitData();
        ring.Battle.Logic.ResetData(isReStart: false);

        Assert.InRange(ring.FirstStepWhere(() => !TestPlayerInput.Find("Fight/rage")!.Visible), 100, 101);
    }

    [Fact]
    public void Figure_skins_are_created_once_and_follow_figure_visibility()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        // Each skin is shown twice, and the second call must reuse the first one's renderers. That
        // leaves three skins, of which two stay active once the frozen one is hidden.
        foreach (var show in (Action[])[soldier.ShowPetrifactionMaterial, soldier.ShowFrozenMaterial, soldier.ShowGoldStoneMaterial])
        {
            show();
            show();
        }
        soldier.HideFrozenMaterial();
        Assert.Equal(3, soldier.Owner.GetInSubtree<MaterialOverlayRenderer>().Count(skin => skin.Meshes.Count > 0));
        Assert.Equal(2, soldier.Owner.GetInSubtree<MaterialOverlayRenderer>(onlyActive: true).Count());

        soldier.SetSkip(true);
        // Skipping hides the figure and its skins with it, but the petrified state itself remains.
        Assert.Empty(soldier.Owner.GetInSubtree<MaterialOverlayRenderer>(onlyActive: true));
        Assert.True(soldier.IsPetrifaction);
    }

    [Fact]
    public void Skill_targets_prefer_matches_then_leaders_then_the_nearest()
    {
        var skill = UnitTestBattle.Skill(UnitTestBattle.Entry(2));
        // All distances differ, so a found target can be recognised by its Z alone. Rank 0 stands
        // for an ordinary soldier.
        var soldier = ring.AddSoldier(nameof(RecordingUnit), skills: [skill]);
        (float Distance, int Rank, Army_Type Kind)[] field =
        [
            (2f, 0, Army_Type.Army_Defensive), (4f, 0, Army_Type.Army_Shoot), (5f, 4, Army_Type.Army_Defensive),
            (6f, 1, Army_Type.Army_Surprise), (7f, 1, Army_Type.Army_Magic), (8f, 2, Army_Type.Army_Shoot),
        ];
        foreach (var (distance, rank, kind) in field)
            ring.AddDummy(z: distance).With(enemy => (enemy.m_leader, enemy.m_numbering) = (rank, (int)kind));
        // An ally and an invincible enemy stand nearer than all candidates. If either were
        // accepted, the results would be 1 or 1.5.
        ring.AddDummy(z: 1f, camp: Camp.Self);
        ring.AddDummy(z: 1.5f).m_Invincible = true;

        float? Found(DesType aim, bool leaders, int min = 1)
        {
            soldier.Skill_Unit_List()[skill._sid]._destinationType = (int)aim;
            return soldier.FindSkillTarget(skill._sid, 9f, aim, CampIds.Both, min, leaders)?.Position.Z;
        }

        Assert.Equal(2f, Found(DesType.Enemy, leaders: false));
        // Rank 4 at distance 5 is passed over for rank 1 at 6. With leaders set, rank 2 at 8 wins
        // although it is farther away.
        Assert.Equal(6f, Found(DesType.Opposite_Troop_Unit_Require_Leader, leaders: false));
        Assert.Equal(8f, Found(DesType.Opposite_Troop_Unit_Require_Leader, leaders: true));
        Assert.Equal(4f, Found(DesType.Opposite_Troop_Unit_Require_LittleArmor, leaders: false));
        Assert.Equal(8f, Found(DesType.Enemy_LittleArmor_Leader, leaders: true));
        Assert.Equal(7f, Found(DesType.Aromor_Leader_Uuit, leaders: false));
        // Asks for seven targets where only six qualify, so nothing is found.
        Assert.Null(Found(DesType.Enemy, leaders: false, min: field.Length + 1));
        Assert.Equal(2f, soldier.FindTargetInAllEnemy()!.Position.Z);
    }

    /// <summary>
    /// The first three cases are ties, which the enemy added first must win. In the last, 21 beats
    /// the other's true distance of about 21.9, although his larger coordinate is only 15.5.
    /// </summary>
    [Theory]
    [InlineData(3f, 0f, -3f, 0f)]
    [InlineData(20f, 0f, -20f, 0f)]
    [InlineData(-20f, 0f, 20f, 0f)]
    [InlineData(0f, 21f, 15.5f, 15.5f)]
    public void Units_target_the_nearest_enemy_and_break_ties_by_order(float x, float z, float otherX, float otherZ)
    {
        var (soldier, expected) = (ring.AddSoldier(nameof(RecordingUnit)), ring.AddDummy(x, z));
        ring.AddDummy(otherX, otherZ);
        // Takes the battle's own enemies out of the search, leaving just the two dummies.
        foreach (var bystander in ring.Battle.Soldiers(Camp.Enemy).Where(enemy => enemy is not RecordingDummy))
            bystander.m_Invincible = true;
        Assert.Same(expected, soldier.FindTargetInAllEnemy());
    }

    [Fact]
    public void Condition_comparisons_truncate_ratios()
    {
        var (soldier, sender) = (ring.AddSoldier(nameof(RecordingUnit)), ring.AddDummy(z: 3f));
        soldier.CurHp = 350;
        soldier.DefUpdate = 60;
        sender.MaxHp = 1200;
        sender.DefUpdate = 100;
        // A sign of 0 tests for equality, a positive one for greater and a negative one for less;
        // -7 must work like -1.
        static PassiveResults Is(int sign, float fraction, int value = 0) =>
            new() { _compare_c = sign, _percent_c = fraction, _value_c = value };
        var times = 0;

        Assert.True(soldier.UpdateLife_Compare_Pas(Is(0, 0.3f, 50), 0));
        Assert.False(soldier.UpdateLife_Compare_Pas(Is(-7, 0.3f, 50), 0));
        Assert.False(soldier.UpdateMaxHp_Compare_Pas(sender, Is(1, 0.5f), 0));
        // Defences of 60 and 100 give 0.6, which still equals 0.5 here because both are cut to 0.
        // For the same reason the ratio of maximum health above is not greater than 0.5.
        Assert.True(soldier.UpdateDef_Compare_Pas(sender, Is(0, 0.5f), 0));
        Assert.False(soldier.UpdateDef_Compare_Pas(sender, Is(-1, 0.5f), 0));
        Assert.True(soldier.UpdateDistance_Compare_Pas(sender.Position, Is(1, 2.9f), 0));
        // Two equal calls differ only through times, which the first one changes.
        Assert.Equal((false, true), (soldier.CheckHpMore(0.25f, -1, ref times), soldier.CheckHpMore(0.25f, -1, ref times)));
        Assert.Equal((false, true), (soldier.TargetIsOnBehind(sender), sender.TargetIsOnBehind(soldier)));
        Assert.Equal((true, false), (soldier.IsDefaultAttack(100000), soldier.IsDefaultAttack(99000)));
        Assert.True(soldier.IsUniqueSkill(1234100));
    }

    [Fact]
    public void The_first_provider_of_each_type_is_kept_and_attached()
    {
        var soldier = ring.AddSoldier(nameof(RecordingUnit));
        var (first, second) = (new Helper(), new Helper());
        soldier.ProviderMgr.Register(first);
        soldier.ProviderMgr.Register(second);

        Assert.Same(first, soldier.GetProvider<Helper>());
        // Providers are found under their own class, not under the interface that they share.
        Assert.Null(soldier.GetProvider<IBattleProvider>());
        Assert.Equal(("registered begun", ""), (first.Calls, second.Calls));
    }

    private sealed class Helper : IBattleProvider
    {
        /// <summary>
        /// Both calls go into one string, so a single comparison checks their order and number.
        /// </summary>
        public string Calls { get; private set; } = "";

        public void OnRegisterCUnit(CUnit _unit) => Calls += "registered";

        public void OnInitProvider() => Calls += " begun";
    }
}
