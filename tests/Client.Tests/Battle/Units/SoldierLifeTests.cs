using Engine;
using GameHost;
using Xunit;

public sealed class SoldierLifeTests : IDisposable
{
    private readonly Sparring ring = new();

    public void Dispose() => ring.Dispose();

    [Fact]
    public void A_second_life_starts_like_the_first()
    {
        var (soldier, other) = (ring.Put(nameof(Listener)), ring.Put(nameof(Listener)));
        soldier.m_CharmStatus = soldier.m_ghost = soldier.m_jump = soldier.m_impact = soldier.m_SudenStrike = soldier.iResurgence = true;
        (soldier.m_sharedUnit, other.m_sharedUnit, soldier.m_strikeBackTarget, soldier.CurTargetUnit) = (other, soldier, other, other);
        (soldier.SoulCount, soldier.m_skillCount) = (-5, 3);
        soldier.ObserveList.Add(other);
        soldier.SetAnimatorPause();
        soldier.ShowFrozenMaterial();
        soldier.SetSkip(true);
        soldier.SetUnitDead(true, 1f);
        soldier.GetStatusManager().ChangeAnimation(ActionName.Transition_Name, 0.2f, 0.2f);
        ring.Battle.Director.Withdraw_A_War(soldier.tID, SceneName.Battle);

        Assert.Same(soldier, ring.Put(nameof(Listener)));
        ring.Battle.Seconds(1.5f);

        Assert.False(soldier.m_CharmStatus || soldier.m_ghost || soldier.m_jump || soldier.m_impact || soldier.m_SudenStrike);
        Assert.False(soldier.iResurgence || soldier.IsFrozen || soldier.m_skipStatus || soldier.UnitIsDead());
        Assert.All([soldier.m_sharedUnit, other.m_sharedUnit, soldier.m_strikeBackTarget, soldier.CurTargetUnit], Assert.Null);
        Assert.Equal((0, 0, 0), (soldier.SoulCount, soldier.m_skillCount, soldier.ObserveList.Count));
        var status = soldier.GetStatusManager();
        Assert.Equal((ActionName.FightIdle_Name, 1f), (status.GetActionName(), status.GetAnimatorSpeed()));
        Assert.True(soldier.Owner.Get<ModelRenderer>()!.Enabled && soldier.Owner.Get<CapsuleCollider>()!.Enabled);
        Assert.NotNull(soldier.GetProvider<UnitNavMeshController>());
    }

    [Fact]
    public void A_figure_that_serves_another_kind_next_keeps_nothing_of_the_first()
    {
        var first = ring.Put(nameof(Listener));
        var parts = first.Owner.Components.Count;
        ring.Clear();

        var second = ring.Put(nameof(CFootman));
        ring.Steps(2);

        Assert.Equal((first.Owner, parts), (second.Owner, second.Owner.Components.Count));
        Assert.Single(second.Owner.Children, child => child.Name.StartsWith("HpSlider"));
    }

    [Fact]
    public void He_falls_when_he_is_not_paused_and_leaves_when_he_will_not_rise_again()
    {
        var soldier = ring.Put(nameof(Listener));
        var status = soldier.GetStatusManager();
        soldier.SetPause(true);
        soldier.SetPause(true);
        soldier.iResurgence = true;
        Sparring.Kill(soldier);
        ring.Steps(5);
        Assert.False(status.JudgeStatus(ROLE_STATE.Dead) || soldier.To_Be_Destroyed);

        soldier.SetPause(false);
        ring.Steps(5);
        soldier.ShowVictory();
        Assert.Equal((ActionName.Dead_Name, 1f), (status.ani!.CurrentState, status.GetAnimatorSpeed()));
        Assert.False(soldier.Owner.Get<CapsuleCollider>()!.Enabled);

        var statue = ring.Put(nameof(Listener));
        statue.iResurgence = true;
        statue.SetUnitDead(isPlayAction: false, 0f);
        Assert.Equal((true, ActionName.Idle_Name), (statue.UnitIsDestroy(), statue.GetStatusManager().ani!.CurrentState));
    }

    [Fact]
    public void What_is_to_happen_later_happens_in_its_step()
    {
        var soldier = ring.Put(nameof(Listener));
        var status = soldier.GetStatusManager();
        soldier.SetVoidUnit(false, 0.5f);
        status.ChangeAnimation(ActionName.Transition_Name_1, 0.1f, 0.3f);
        soldier.SetUnitDead(true, 1f);

        Assert.True(status.isInTransition() && status.isInSequenceSkill() && !status.CanFindPathTarget());
        Assert.Equal(6, ring.When(() => status.GetActionName() == ActionName.Skill_Name_1));
        Assert.Equal(Time.StepsFor(0.1f + 0.3f), ring.When(status.IsSkillEndAction));
        Assert.Equal(26, ring.When(() => !soldier.m_BehaviorTreeReady));
        Assert.Equal(51, ring.When(soldier.UnitIsDead));
    }

    [Fact]
    public void He_runs_only_from_his_stance_and_a_skipped_battle_is_recorded_but_not_played()
    {
        var soldier = ring.Put(nameof(Listener));
        var status = soldier.GetStatusManager();
        foreach (var posture in Enum.GetValues<ROLE_STATE>())
        {
            status.ChangeAction(posture, isPlayAction: false);
            Assert.Equal(posture is ROLE_STATE.FightIdle or ROLE_STATE.Walk, status.PlayRun(MoveType.Normal_Move));
        }
        status.ChangeAction(ROLE_STATE.Run, isPlayAction: true);
        soldier.m_Speed_Update = 2f * soldier.m_Speed;
        ring.Steps(1);
        Assert.Equal(2f, status.GetAnimatorSpeed());

        status.PlayFightIdle(iForce: true);
        soldier.SetSkip(true);
        status.PlayAttack();
        Assert.Equal((true, ActionName.FightIdle_Name), (status.isInAction(), status.ani!.CurrentState));
    }

    [Fact]
    public void The_screen_shows_a_rage_for_its_time_even_when_he_has_left_and_the_wave_is_over()
    {
        var soldier = ring.Put(nameof(Listener));
        ring.Battle.Run("Screens.Show 'Fight'");

        soldier.ShowRage(new BattleFightInfo_Attribute { _time = 2f });
        soldier.ClearUnitData();
        ring.Battle.Logic.ResetData(isReStart: false);

        Assert.InRange(ring.When(() => !Finger.Find("Fight/rage")!.Visible), 100, 101);
    }

    [Fact]
    public void A_look_is_made_once_and_is_seen_only_with_his_figure()
    {
        var soldier = ring.Put(nameof(Listener));
        foreach (var show in (Action[])[soldier.ShowPetrifactionMaterial, soldier.ShowFrozenMaterial, soldier.ShowGoldStoneMaterial])
        {
            show();
            show();
        }
        soldier.HideFrozenMaterial();
        Assert.Equal(3, soldier.Owner.GetBelow<PartRenderer>().Count(skin => skin.Parts.Count > 0));
        Assert.Equal(2, soldier.Owner.GetBelow<PartRenderer>(onlyActive: true).Count());

        soldier.SetSkip(true);
        Assert.Empty(soldier.Owner.GetBelow<PartRenderer>(onlyActive: true));
        Assert.True(soldier.IsPetrifaction);
    }

    [Fact]
    public void A_skill_finds_who_fits_it_then_the_leader_then_the_nearest()
    {
        var skill = Sparring.Skill(Sparring.Entry(2));
        var soldier = ring.Put(nameof(Listener), skills: [skill]);
        (float Distance, int Rank, Army_Type Kind)[] field =
        [
            (2f, 0, Army_Type.Army_Defensive), (4f, 0, Army_Type.Army_Shoot), (5f, 4, Army_Type.Army_Defensive),
            (6f, 1, Army_Type.Army_Surprise), (7f, 1, Army_Type.Army_Magic), (8f, 2, Army_Type.Army_Shoot),
        ];
        foreach (var (distance, rank, kind) in field)
            ring.Dummy(z: distance).With(enemy => (enemy.m_leader, enemy.m_numbering) = (rank, (int)kind));
        ring.Dummy(z: 1f, camp: Camp.Self);
        ring.Dummy(z: 1.5f).m_Invincible = true;

        float? Found(DesType aim, bool leaders, int least = 1)
        {
            soldier.Skill_Unit_List()[skill._sid]._destinationType = (int)aim;
            return soldier.FindSkillTarget(skill._sid, 9f, aim, Camps.Both, least, leaders)?.Position.Z;
        }

        Assert.Equal(2f, Found(DesType.Enemy, leaders: false));
        Assert.Equal(6f, Found(DesType.Opposite_Troop_Unit_Require_Leader, leaders: false));
        Assert.Equal(8f, Found(DesType.Opposite_Troop_Unit_Require_Leader, leaders: true));
        Assert.Equal(4f, Found(DesType.Opposite_Troop_Unit_Require_LittleArmor, leaders: false));
        Assert.Equal(8f, Found(DesType.Enemy_LittleArmor_Leader, leaders: true));
        Assert.Equal(7f, Found(DesType.Aromor_Leader_Uuit, leaders: false));
        Assert.Null(Found(DesType.Enemy, leaders: false, least: field.Length + 1));
        Assert.Equal(2f, soldier.FindTargetInAllEnemy()!.Position.Z);
    }

    [Theory]
    [InlineData(3f, 0f, -3f, 0f)]
    [InlineData(20f, 0f, -20f, 0f)]
    [InlineData(-20f, 0f, 20f, 0f)]
    [InlineData(0f, 21f, 15.5f, 15.5f)]
    public void He_turns_to_the_nearest_enemy_and_of_two_as_near_to_the_earlier(float x, float z, float otherX, float otherZ)
    {
        var (soldier, expected) = (ring.Put(nameof(Listener)), ring.Dummy(x, z));
        ring.Dummy(otherX, otherZ);
        foreach (var bystander in ring.Battle.Soldiers(Camp.Enemy).Where(enemy => enemy is not SparringDummy))
            bystander.m_Invincible = true;
        Assert.Same(expected, soldier.FindTargetInAllEnemy());
    }

    [Fact]
    public void Comparisons_go_by_their_sign_and_cut_ratios_to_whole_numbers()
    {
        var (soldier, sender) = (ring.Put(nameof(Listener)), ring.Dummy(z: 3f));
        (soldier.CurHp, soldier.DefUpdate, sender.MaxHp, sender.DefUpdate) = (350, 60, 1200, 100);
        static PassiveResults Is(int sign, float share, int value = 0) => new() { _compare_c = sign, _percent_c = share, _value_c = value };
        var times = 0;

        Assert.True(soldier.UpdateLife_Compare_Pas(Is(0, 0.3f, 50), 0));
        Assert.False(soldier.UpdateLife_Compare_Pas(Is(-7, 0.3f, 50), 0));
        Assert.False(soldier.UpdateMaxHp_Compare_Pas(sender, Is(1, 0.5f), 0));
        Assert.True(soldier.UpdateDef_Compare_Pas(sender, Is(0, 0.5f), 0));
        Assert.False(soldier.UpdateDef_Compare_Pas(sender, Is(-1, 0.5f), 0));
        Assert.True(soldier.UpdateDistance_Compare_Pas(sender.Position, Is(1, 2.9f), 0));
        Assert.Equal((false, true), (soldier.CheckHpMore(0.25f, -1, ref times), soldier.CheckHpMore(0.25f, -1, ref times)));
        Assert.Equal((false, true), (soldier.TargetIsOnBehind(sender), sender.TargetIsOnBehind(soldier)));
        Assert.Equal((true, false), (soldier.IsDefaultAttack(100000), soldier.IsDefaultAttack(99000)));
        Assert.True(soldier.IsUniqueSkill(1234100));
    }

    [Fact]
    public void Of_his_helpers_the_first_of_a_type_stays_and_is_told_of_him()
    {
        var soldier = ring.Put(nameof(Listener));
        var (first, second) = (new Helper(), new Helper());
        soldier.ProviderMgr.Register(first);
        soldier.ProviderMgr.Register(second);

        Assert.Same(first, soldier.GetProvider<Helper>());
        Assert.Null(soldier.GetProvider<IBattleProvider>());
        Assert.Equal(("registered begun", ""), (first.Heard, second.Heard));
    }

    private sealed class Helper : IBattleProvider
    {
        public string Heard { get; private set; } = "";

        public void OnRegisterCUnit(CUnit _unit) => Heard += "registered";

        public void OnInitProvider() => Heard += " begun";
    }
}
