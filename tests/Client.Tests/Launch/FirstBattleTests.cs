/*
 * Plays the scripted first battle through touches and drags and watches the pointer that teaches
 * the player to use skills. Both tests pass the opening and the deployment screen, then step the
 * game until a lesson appears. One follows the lessons by casting the skills, and the other lets
 * them run out to measure how long they stay.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The lessons of the first battle, checked against the state of the fight.</summary>
public sealed class FirstBattleTests : IDisposable
{
    /// <summary>
    /// These are only the beginnings of the lesson texts, so they are compared with StartsWith.
    /// </summary>
    private const string WeaponLesson = "This weapon is ready", HeroLesson = "The bar is golden";

    private static readonly string[] Skills = ["weapon1", "weapon2", "weapon3", "weapon4", "hero"];

    private readonly TestBattle game = TestBattle.AtFirstStart();

    private static BattleManager Director => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Lessons_about_ready_skills_point_at_ready_ones_and_end_with_the_first_cast()
    {
        TestPlayerInput.Touch("Opening");
        TestPlayerInput.Touch("Deployment/fight");
        var lessons = new List<string>();
        game.StepUntil(() =>
        {
            // Without a pointer, the loop goes on until the result screen ends the battle.
            if (TestPlayerInput.Find("Fight/Pointer") is not { } pointer)
                return TestPlayerInput.Find("Result") is not null;
            var lesson = new[] { WeaponLesson, HeroLesson }.FirstOrDefault(pointer.Text.StartsWith);
            if (lesson is null)
                return false;
            // The arrow stands above the middle of the button.
            var button = Skills.Select(name => $"Fight/commander/{name}")
                .MinBy(path => Math.Abs(TestPlayerInput.MiddleOf(path).X - TestPlayerInput.MiddleOf("Fight/Pointer/arrow").X))!;
            Assert.Equal(lesson == HeroLesson, button.EndsWith("hero"));
            Assert.Equal("ready", ((UiComponent)TestPlayerInput.Find(button)!).Controller("skill")!.SelectedPage);
            // A lesson that stayed after its cast would be added again in a later step, and the
            // comparison with the two expected lessons would fail.
            lessons.Add(lesson);
            // A drag that ends outside the window casts nothing, and the next one does.
            TestPlayerInput.Drag(button, new Vector2(-50f, Screen.Height / 2f));
            Assert.Equal("aimed", ((UiComponent)TestPlayerInput.Find(button)!).Controller("skill")!.SelectedPage);
            // The target is worked out just before the drag, since the soldiers move during the
            // fight.
            TestPlayerInput.Drag(button, EnemyOnScreen());
            return false;
        });
        Assert.Equal([WeaponLesson, HeroLesson], lessons);
        // Closing the game on the result screen does not lose the victory: the next start leads into the city.
        game.RestartProgram();
    }

    [Fact]
    public void Lessons_last_as_long_at_double_speed()
    {
        TestPlayerInput.Touch("Opening");
        TestPlayerInput.Touch("Deployment/fight");
        game.StepUntil(() => TestPlayerInput.Find("Fight/Pointer") is not null);
        TestPlayerInput.Touch("Fight/speed");
        foreach (var lesson in new[] { WeaponLesson, HeroLesson })
        {
            game.StepUntil(() => IsShown(lesson));
            // Real time is measured, because game time runs differently at the speed chosen above.
            // The tolerance allows for the end being noticed only at a step.
            var start = Time.RealNow;
            game.StepUntil(() => !IsShown(lesson));
            Assert.Equal(8f, Time.RealNow - start, 0.1f);
        }

        static bool IsShown(string lesson) => TestPlayerInput.Find("Fight/Pointer")?.Text.StartsWith(lesson) == true;
    }

    /// <summary>
    /// Picks the living enemy soldier nearest to the middle of the window, so that the drag ends
    /// inside it. A soldier without a screen position counts as the corner (0, 0), which is 583
    /// away from the middle of a 1000 by 600 window and so loses to nearer ones. At least one enemy
    /// must be alive, since MinBy throws on an empty sequence of vectors.
    /// </summary>
    private static Vector2 EnemyOnScreen() => Director.TroopObjDic.Values.Where(troop => troop.Camp == CampIds.Enemy)
        .SelectMany(troop => troop.UnitsMap.Values).Where(soldier => !soldier.UnitIsDead())
        .Select(soldier => Camera.Main!.ToScreen(soldier.Position) ?? default)
        .MinBy(point => Vector2.Distance(point, new Vector2(Screen.Width, Screen.Height) / 2f));
}
