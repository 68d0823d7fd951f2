/*
 * Checks that a skill aimed at the figure of a giant or boss lands where he stands, although the
 * ground seen behind his head lies further away. Begin loads a battle from a Lua setup and shows
 * the fight screen. After that Look points the camera, and a test either drags the weapon icon as
 * a player would or passes a ground point straight to FindAimPoint. Screen points hold only for
 * the current camera and window size, so both are set before a point is projected.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>Where the commander's skills land when the player drags them onto the field. All soldiers are idle.</summary>
public sealed class AimingTests : IDisposable
{
    private const int Thunderstroke = 90_001_000;

    /// <summary>
    /// Screen is static and outlives the test, so its size is read before a test changes it and put
    /// back in Dispose.
    /// </summary>
    private readonly (int Width, int Height) usual = (Screen.Width, Screen.Height);
    private readonly TestBattle battle = new(battle: null);

    public void Dispose()
    {
        (Screen.Width, Screen.Height) = usual;
        battle.Dispose();
    }

    [Fact]
    public void A_weapon_dropped_on_the_highest_part_of_any_giant_hits_him()
    {
        // The script stops at the first soldier of height 4 or more, so a corps with two giants is
        // entered once.
        Begin("""
            (function()
              local enemy = { skills = 0 }
              for id, corps in pairs(CorpsRows) do
                for _, soldier in ipairs { corps.soldier1, corps.soldier2, corps.summonSoldier } do
                  if BaseSoldierDataMgr.FunGetById(soldier).height >= 4 then enemy[#enemy + 1] = id break end
                end
              end
              return { own = { [2] = 201, weapons = { 1 } }, enemy = enemy, seconds = 0 }
            end)()
            """);
        var giants = battle.Soldiers(Camp.Enemy).Where(soldier => soldier.m_height >= 4f).DistinctBy(soldier => soldier.m_modeId).ToArray();
        // Without this floor the loop below could pass with few giants or none.
        Assert.True(giants.Length >= 9);
        foreach (var giant in giants)
        {
            giant.SetVoidUnit(false, 0f); // Companions are hidden at first.
            // Health is refilled for each window size, so damage from the landscape drop cannot
            // pass for a hit in portrait.
            foreach (var (width, height) in new[] { (1280, 720), (720, 1280) })
            {
                (Screen.Width, Screen.Height, giant.CurHp) = (width, height, giant.MaxHp);
                Game.Current.Frame(0.02);
                DropWeapon(TopOf(giant));
                Assert.True(giant.CurHp < giant.MaxHp, $"{giant.m_modeName} was missed at {width} × {height}.");
            }
        }
    }

    [Fact]
    public void Only_visible_bosses_and_giants_of_the_affected_camp_attract_the_aim()
    {
        Begin("{ own = { [2] = 251 }, enemy = { [2] = 251, [7] = 402, [10] = 201, boss = 10, skills = 0 }, seconds = 0 }");
        var (own, lizard) = (battle.Soldiers(Camp.Self)[0], battle.Soldiers(Camp.Enemy).Single(soldier => soldier.m_height >= 4f));
        var archer = battle.Troops(Camp.Enemy).Single(troop => troop.Cid == 402).UnitsMap.Values.First();
        var boss = battle.Troops(Camp.Enemy).Single(troop => troop.BossTroop).UnitsMap.Values.Single(soldier => soldier.m_leader > 0);

        Assert.Equal((true, false), (Attracts(lizard, CampIds.Enemy), Attracts(lizard, CampIds.Self)));
        Assert.Equal((true, false), (Attracts(own, CampIds.Self), Attracts(own, CampIds.Enemy)));
        Assert.Equal((true, false), (Attracts(boss, CampIds.Enemy), Attracts(archer, CampIds.Enemy)));

        archer.Owner.Position = lizard.Position - 3f * Vector3.UnitZ; // The archer stands in front of the lizard.
        Assert.True(Attracts(lizard, CampIds.Enemy));
        lizard.SetVoidUnit(true, 0f);
        Assert.False(Attracts(lizard, CampIds.Enemy));
        // He is shown again first, so that only the zero health can explain the next refusal.
        lizard.SetVoidUnit(false, 0f);
        lizard.CurHp = 0;
        Assert.False(Attracts(lizard, CampIds.Enemy));
    }

    [Fact]
    public void Marker_follows_a_giant_who_walks()
    {
        Begin("{ own = { [2] = 201, weapons = { 1 } }, enemy = { [2] = 251, skills = 0 }, seconds = 0 }");
        var lizard = battle.Soldiers(Camp.Enemy)[0];
        Look(lizard.Position);
        Input.Touch(1, TestPlayerInput.MiddleOf("Fight/commander/weapon1"), TouchPhase.Began);
        Game.Current.Frame(0.02);
        Input.MovePointer(Camera.Main!.ToScreen(TopOf(lizard))!.Value);
        // The pointer rests while the giant walks 0.3 a frame, 0.9 in all, so the marker keeps up
        // only by following him and not the finger.
        for (var i = 0; i < 3; i++)
        {
            lizard.Owner.Position += 0.3f * Vector3.UnitX;
            Game.Current.Frame(0.02);
            Assert.Equal(lizard.Position with { Y = 0f }, battle.Logic.GetGoal(CampIds.Self)!.Position);
        }
    }

    [Fact]
    public void Weapons_are_not_cast_behind_the_bars_of_the_armies()
    {
        Begin("{ own = { [2] = 201, weapons = { 1 } }, enemy = { [2] = 101, skills = 0 }, seconds = 0 }");
        foreach (var part in new[] { "own/health", "clock", "enemy/soldiers" })
        {
            // Begin made the weapon ready and a cast would start its cooldown, so a weapon that is
            // still ready shows that the drop was ignored.
            TestPlayerInput.Drag("Fight/commander/weapon1", TestPlayerInput.MiddleOf($"Fight/strength/{part}"));
            Assert.True(Commander.IsReady(Thunderstroke), part);
        }
    }

    private CHero Commander => battle.Logic.GetHeroScript(CampIds.Self)!;

    private void Begin(string setup)
    {
        battle.Load(setup);
        battle.Fight().Logic.HeroBehaviorMgr.DisableAllBehaviorTree();
        battle.Run("Screens.Show 'Fight'");
        Commander.ClearArtifactSkillCD(Thunderstroke);
        battle.Steps(2);
    }

    /// <summary>
    /// Parts are ranked by the centre of their bounds, not by their upper edge, and that centre is
    /// the point aimed at.
    /// </summary>
    private static Vector3 TopOf(CUnit soldier) => soldier.Owner.Get<ModelRenderer>()!.Meshes
        .Select(part => part.Node.ToWorld(part.Mesh.Bounds.Centre)).MaxBy(middle => middle.Y);

    /// <summary>Whether a skill for a camp lands where the soldier stands if the player points at the top of his figure.</summary>
    private bool Attracts(CUnit soldier, int camp)
    {
        Look(soldier.Position);
        var (eye, top) = (Camera.Main!.Owner.Position, TopOf(soldier));
        // Extends the line from the eye through the top down to height 0. With the eye at 10 and
        // the top at 4 the factor is 10 / 6, and 10 - 6 * 10 / 6 = 0. The eye must be higher than
        // the top.
        var ground = eye + (top - eye) * (eye.Y / (eye.Y - top.Y));
        return battle.Logic.FindAimPoint(ground, camp) == soldier.Position with { Y = ground.Y };
    }

    private static void Look(Vector3 point) => Camera.Main!.Owner.Get<FieldCamera>()!.JumpTo(point, 60f);

    private void DropWeapon(Vector3 point)
    {
        // The camera moves first because ToScreen depends on it. The cooldown is cleared because
        // an earlier drop may have started it, and the second at the end gives the hit time to
        // land.
        Look(point with { Y = 0f });
        Commander.ClearArtifactSkillCD(Thunderstroke);
        TestPlayerInput.Drag("Fight/commander/weapon1", Camera.Main!.ToScreen(point)!.Value);
        battle.Seconds(1f);
    }
}
