/*
 * Plays a simulated battle with the sample game's weapons, combos and heroes, and compares health,
 * speed, attack, shields and screen texts with the numbers in the game's own skill texts. Each
 * test must first create the battle, usually through Muster, because nearly all helpers and
 * Dispose read that one field. Cast then aims a weapon, fires it and lets the battle run for a
 * given time, so the checks after it depend on how many seconds have passed. One test goes through
 * touches on the screen instead, and needs OnScreen to turn soldiers into screen points.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The weapons, combos and heroes of the sample game do what their texts say. All soldiers are idle.</summary>
public sealed class SampleCommandTests : IDisposable
{
    private const int Stormblade = 1, Sunbow = 2, FrostOrb = 3, Horn = 4, Ironwall = 5, Feather = 6;
    /// <summary>
    /// The combo's key in SkillTexts. It does not follow the pattern of SkillOf, so it goes
    /// straight to NumberIn.
    /// </summary>
    private const int IceAndEmber = 80_002_000;

    /// <summary>
    /// Set inside each test because the line-ups differ. Dispose uses it without a null check, so a
    /// test has to create the battle before anything else.
    /// </summary>
    private TestBattle battle = null!;

    private CHero Commander => battle.Logic.GetHeroScript(CampIds.Self)!;

    /// <summary>
    /// Searched anew at each use, so it names the same soldier only as long as the troop keeps its
    /// places.
    /// </summary>
    private CUnit Enemy => Middle(Camp.Enemy);

    private CUnit Friend => Middle(Camp.Self);

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Stormblade_and_sunbow_hit_an_area_and_a_lane_and_form_a_combo()
    {
        Muster(hero: 0, Stormblade, Sunbow);
        var enemies = battle.Soldiers(Camp.Enemy);

        Cast(Stormblade, Enemy, seconds: 1f);
        // The upper bound excludes a strike that hurts the whole army.
        Assert.InRange(enemies.Count(IsHurt), 4, enemies.Count - 1);
        Assert.All(enemies.Where(IsHurt), hit => Assert.InRange(Vector3.Distance(hit.Position, Enemy.Position), 0f, 4.5f));

        // Restores full health, so that the checks below measure only the second cast and the
        // combo.
        enemies.ForEach(enemy => enemy.CurHp = enemy.MaxHp);
        Cast(Sunbow, Enemy, seconds: 3f);
        var behind = battle.Troops(Camp.Enemy)[1].UnitsMap.Values;
        // The lane is judged in the second troop, by soldiers less than 1 from the target in Z.
        // Assert.All passes on an empty selection, which is why the next line also demands a hurt
        // soldier there.
        Assert.All(behind.Where(enemy => Math.Abs(enemy.Position.Z - Enemy.Position.Z) < 1f), enemy => Assert.True(IsHurt(enemy)));
        Assert.Contains(behind, IsHurt);
        // The limit lies 5% of full health below what sunbow's own number explains. If its text
        // said 20, sunbow alone would leave 80%, and the test demands less than 75%.
        Assert.True(Enemy.CurHp < (0.95f - NumberOf(Sunbow) / 100f) * Enemy.MaxHp, "The two weapons have not formed a combo.");
        Assert.DoesNotContain(battle.Soldiers(Camp.Self), IsHurt);
    }

    [Fact]
    public void Frost_orb_slows_feather_heals_and_their_combo_freezes_and_burns()
    {
        Muster(hero: 0, FrostOrb, Feather);
        Cast(FrostOrb, Enemy, seconds: 1f);
        Assert.Equal((true, Enemy.m_Speed / 2f), (IsHurt(Enemy), Enemy.m_Speed_Update));

        Friend.CurHp = Friend.MaxHp / 2;
        Cast(Feather, Friend, seconds: 1.5f);
        Assert.True(Enemy.IsFrozen && Enemy.Unmovable());
        // Read after the combo has formed, so the damage of the casts themselves is not counted as
        // burning.
        var (frozenWith, burn) = (Enemy.CurHp, NumberIn(IceAndEmber) / 100f);

        battle.Seconds(8f);
        Assert.Equal((false, Enemy.m_Speed), (Enemy.IsFrozen, Enemy.m_Speed_Update));
        // Armour reduces the damage.
        Assert.InRange((frozenWith - Enemy.CurHp) / (float)Enemy.MaxHp, 0.8f * burn, burn);
        // Feather heals six times its number, starting from half health: a 5 in the text would
        // give 0.5 + 0.3 = 0.8, with 0.02 of tolerance.
        Assert.Equal(0.5f + 6 * NumberOf(Feather) / 100f, Friend.CurHp / (float)Friend.MaxHp, 0.02f);
    }

    [Fact]
    public void Horn_and_ironwall_help_nearby_soldiers_and_their_combo_moves_both_armies()
    {
        Muster(hero: 0, Horn, Ironwall);
        // Both are taken before the casts. The far soldier belongs to the second troop; having no
        // shield after the horn, he shows that the shields found on all soldiers later come from
        // what follows.
        var (attack, farAway) = (AttackOf(Friend), battle.Troops(Camp.Self)[1].UnitsMap.Values.First());
        Cast(Horn, Friend, seconds: 1f);
        // The expected attack is cut to a whole number: 105 with a 10 in the text gives 115.5,
        // hence 115.
        Assert.Equal(((int)(attack * (1 + NumberOf(Horn) / 100f)), 0), (AttackOf(Friend), farAway.mShieldDataDic.Count));

        Cast(Ironwall, Friend, seconds: 0.5f);
        // The sum must be read this early, while it holds ironwall's shield alone.
        Assert.Equal(NumberOf(Ironwall), Friend.mShieldDataDic.Values.Sum(shield => shield.m_shield_Value));
        battle.Seconds(1.5f);
        Assert.All(battle.Soldiers(Camp.Self), soldier => Assert.True(soldier.mShieldDataDic.Count > 0 && soldier.m_Morale > 0));

        battle.Seconds(11f);
        Assert.Equal((0, -1), (Friend.mShieldDataDic.Count, Enemy.m_Morale));
    }

    [Fact]
    public void A_weapon_can_shorten_the_wait_for_the_others()
    {
        const int Drum = 7;
        // Built without Muster, because the drum exists only in the script that this test adds.
        // Its skill id is still the one that SkillOf computes from 7.
        battle = new TestBattle("{ own = { [2] = 201, weapons = { 5, 7 } }, enemy = { [2] = 101, skills = 0 }, seconds = 0 }", """
            local text = { en = "Drum {1}", zh_cn = "鼓 {1}" }
            local effects = { BlessAround(6, { Shield(Rising(100, 50), 8) }), RechargeOtherWeapons(7, 3) }
            Weapon { id = 7, name = text, des = text, skill = { name = text, des = text, cd = 9000, effects = effects } }
            """).Fight();
        var wallsWait = WaitOf(Ironwall);
        Cast(Drum, Friend, seconds: 1f);
        // Waits are in milliseconds. Ironwall loses the 3 seconds that the drum grants and the 1
        // second that is played, about 4000 together; the drum itself loses only the played
        // second.
        Assert.InRange(wallsWait - WaitOf(Ironwall), 3950, 4050);
        Assert.InRange(Commander.Get_Hero_CD_Time(SkillOf(Drum)) - WaitOf(Drum), 950, 1050);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Heroes_cast_automatically_at_full_energy(int hero)
    {
        Muster(hero);
        var attack = AttackOf(Friend);
        battle.Logic.SetAutoSkill(true);
        // Energy that rises above 0.9 and then drops below 0.1 marks the moment of the automatic
        // cast.
        battle.StepUntil(() => Commander.GetEnergyProgress() > 0.9f);
        battle.StepUntil(() => Commander.GetEnergyProgress() < 0.1f, seconds: 10f);
        battle.Seconds(1.3f);
        // The enemy with the lowest share of health. If even he is unhurt, as hero 1 requires, no
        // enemy has been hurt.
        var struck = battle.Soldiers(Camp.Enemy).MinBy(enemy => enemy.CurHp / (float)enemy.MaxHp)!;
        var (hp, light) = (struck.CurHp, battle.Director.GetLight_God()!);
        Assert.Equal((true, Camera.Main!.Owner), (light.Active, light.Parent));

        // Only hero 1 raises the attack, heroes 2 and 3 do damage, and only hero 3 holds the
        // victim in place.
        Assert.Equal((hero == 1, hero != 1, hero == 3), (AttackOf(Friend) > attack, IsHurt(struck), struck.Unmovable()));
        battle.Seconds(3f);
        // Three seconds later only hero 2's victim has lost more health, and hero 3's hold has
        // ended.
        Assert.Equal((hero == 2, false), (struck.CurHp < hp, struck.Unmovable()));
        battle.Seconds(0.3f);
        Assert.False(light.Active);
    }

    [Fact]
    public void Player_can_aim_weapon_buttons_while_the_enemy_casts_too()
    {
        Muster(hero: 3, enemyWeapons: $"{Stormblade}", FrostOrb);
        battle.Run("Screens.Show 'Fight'");
        // The weapon is still waiting, so this touch casts nothing and the player's text line
        // shows the wait in seconds.
        TestPlayerInput.Touch("Fight/commander/weapon1");
        var pause = Commander.Get_Hero_CD_Time(SkillOf(FrostOrb)) / 1000;
        Assert.Contains($"{pause}", TestPlayerInput.Find("Fight/commander/own")!.Text);

        battle.StepUntil(() => Commander.IsReady(SkillOf(FrostOrb)));
        TestPlayerInput.Touch("Fight/commander/weapon1");
        TouchTheField(Enemy);
        // The target of the skill's extension
        Assert.InRange(Vector3.Distance(Enemy.Position, battle.Logic.GetGoal(CampIds.Self)!.Position), 0f, 1f);
        battle.Seconds(1f);
        Assert.Equal((true, $"{pause - 1}"), (IsHurt(Enemy), TestPlayerInput.Find("Fight/commander/weapon1/wait")!.Text));

        battle.StepUntil(() => battle.Soldiers(Camp.Self).Exists(IsHurt), seconds: 5f);
        // Gives the screen one more frame to take over the battle's latest text.
        Game.Current.Frame(0.02);
        Assert.Contains("Thunderstroke", TestPlayerInput.Find("Fight/commander/enemy")!.Text);

        // Taken from the second troop, so that he cannot be Enemy, who stands in the first. The
        // check after the drag can then tell the aimed target from the earlier one.
        var aimedAt = battle.Troops(Camp.Enemy)[1].UnitsMap.Values.Last();
        battle.StepUntil(() => Commander.GetEnergyProgress() >= 1f);
        TestPlayerInput.Touch("Fight/commander/hero");
        // The second touch takes the selection back, which leaves the button on its "ready" page;
        // the third one selects again.
        TestPlayerInput.Touch("Fight/commander/hero");
        Assert.Equal("ready", ((UiComponent)TestPlayerInput.Find("Fight/commander/hero")!).Controller("skill")!.SelectedPage);
        TestPlayerInput.Touch("Fight/commander/hero");
        // The selected skill is not cast by dragging another one, which is not ready.
        TestPlayerInput.Drag("Fight/commander/weapon1", OnScreen(aimedAt));
        TestPlayerInput.Drag("Fight/commander/hero", OnScreen(aimedAt));
        battle.Seconds(1f);
        Assert.Equal((true, false), (aimedAt.Unmovable(), Enemy.Unmovable()));

        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());
        battle.StepUntil(() => TestPlayerInput.Find("Result/own/corps/2") is not null, seconds: 30f);
        string[] skills = ["Result/own/corps/0/first", "Result/own/corps/0/second"];
        // Sorted, because the order of the rows does not matter here. A count of 1 also shows that
        // the early touch and the refused drag were not recorded as casts.
        Assert.Equal(["Deep Drums ×1", "Deep Winter ×1"],
            skills.Select(skill => $"{TestPlayerInput.Find(skill)!.Text} {TestPlayerInput.Find(skill + "/casts")!.Text}").Order());
    }

    [Fact]
    public void A_cast_is_heard_when_no_other_sound_is_let_in()
    {
        Muster(hero: 0, Stormblade);
        var (played, source) = (new PlayedClips(), Enemy.Owner.GetOrAdd<AudioSource>());
        Game.Current.Sound.Output = played;
        // Six rounds of nine clips crowd the sound controller until it turns down further ones.
        // The chime proves that this point is reached; without it, hearing the thunderclap would
        // prove nothing.
        foreach (var clip in Enumerable.Repeat<string[]>(["boom", "fire", "roar", "stone", "horn", "cheer", "thunder", "heal", "magic"], 6))
        {
            Array.ForEach(clip, Play);
            battle.Steps(3);
        }
        Play("chime");
        Assert.DoesNotContain("chime", played.Names);
        Cast(Stormblade, Enemy, seconds: 0.5f);
        Assert.Contains("thunderclap", played.Names);

        void Play(string clip) =>
            SoundController.Instance!.SoundPlay3DOneShot(clip, source, SoundController.eResType.BattleCommon, nPriority: 0);
    }

    /// <summary>
    /// Weapon 3, for example, has the skill 90,003,000.
    /// </summary>
    private static int SkillOf(int weapon) => 90_000_000 + weapon * 1000;

    private int WaitOf(int weapon) => Commander.Get_Hero_CD_Time_Cur(SkillOf(weapon));

    /// <summary>The number in the text of a weapon's skill at level 1.</summary>
    private float NumberOf(int weapon) => NumberIn(SkillOf(weapon));

    private float NumberIn(int skill) => Convert.ToSingle(battle.Evaluate($"SkillTexts[{skill}].numbers[1].first"));

    private static bool IsHurt(CUnit soldier) => soldier.CurHp < soldier.MaxHp;

    private static int AttackOf(CUnit soldier) => soldier.Atk + soldier.AtkExt;

    private static void TouchTheField(CUnit at) => TestPlayerInput.TouchAt(OnScreen(at));

    /// <summary>Moves the camera to a soldier, and returns where he is on the screen.</summary>
    private static Vector2 OnScreen(CUnit soldier)
    {
        // The camera has to jump first, since the screen point depends on where it stands. It
        // stays there after the call.
        Camera.Main!.Owner.Get<FieldCamera>()!.JumpTo(soldier.Position, 60f);
        return Camera.Main.ToScreen(soldier.Position)!.Value;
    }

    private void Muster(int hero, params int[] weapons) => Muster(hero, "", weapons);

    private void Muster(int hero, string enemyWeapons, params int[] weapons)
    {
        // Doubled braces insert C# values and single ones belong to the script. Hero 0 becomes
        // nil, and an empty enemyWeapons leaves an empty table.
        battle = new TestBattle($$"""
            { own = { [2] = 201, [10] = 402, hero = {{(hero > 0 ? hero : "nil")}}, weapons = { {{string.Join(", ", weapons)}} } },
              enemy = { [2] = 101, [10] = 202, skills = 0, weapons = { {{enemyWeapons}} } }, seconds = 0 }
            """).Fight();
        // Without this the soldiers would act on their own, and their moves and blows would blur
        // the measured effects.
        battle.Logic.HeroBehaviorMgr.DisableAllBehaviorTree();
    }

    private sealed class PlayedClips : ISoundPlayer
    {
        public List<string> Names { get; } = [];

        public void Start(PlayingSound playingSound) => Names.Add(playingSound.Clip.Name);

        public void Stop(PlayingSound playingSound) { }
    }

    private CUnit Middle(Camp camp)
    {
        // Soldiers with a nonzero m_leader are passed over. The troop needs at least one other
        // soldier, or the result is null despite the return type.
        var troop = battle.Troops(camp)[0];
        return troop.UnitsMap.Values.Where(soldier => soldier.m_leader == 0)
            .MinBy(soldier => Vector3.Distance(soldier.Position, troop.FormationPostion))!;
    }

    private void Cast(int weapon, CUnit at, float seconds)
    {
        var goal = battle.Logic.GetGoal(CampIds.Self)!;
        goal.Position = at.Position;
        // Ends the weapon's wait, so a test can cast at any time. The goal is moved beforehand
        // because the skill is aimed at it.
        Commander.ClearArtifactSkillCD(SkillOf(weapon));
        Assert.True(Commander.UseSkill_Hero(SkillOf(weapon), goal));
        battle.Seconds(seconds);
    }
}
