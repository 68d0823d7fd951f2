/*
 * Tests the game's own widgets and tween helpers on a small interface package. The constructor
 * registers the package and binds three of its components to widget classes; Make then creates one
 * and puts it on the screen, and Swipe sends it a touch. Layouts are compared with exact numbers.
 * The tween tests run Lua scripts or TweenUtils directly and check the state after a number of
 * frames.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class WidgetTests : DataTestGame
{
    public WidgetTests()
    {
        UiPackage.Add("""
            <package id="w" name="W">
              <component name="Holder" size="600 600" opaque="true"><model name="holder"/></component>
              <component name="Stack" size="10 10"><loader name="background" size="200 10"/></component>
              <component name="Row" size="1000 300" opaque="true"/>
              <component name="Card" size="150 200"/>
            </package>
            """, "W", _ => null);
        // The bindings must exist before Make creates a component, or its cast to the widget class
        // would fail.
        UiPackage.Extend("ui://W/Holder", () => new Ex3DHolder());
        UiPackage.Extend("ui://W/Stack", () => new ExList());
        UiPackage.Extend("ui://W/Row", () => new SweepList());
        // With the design size equal to the screen, one unit of touch movement is one unit of the
        // interface.
        Game.Ui.SetDesignSize(Screen.Width, Screen.Height);
    }

    [Theory]
    [InlineData(1.4f, 0f, 30f)]
    [InlineData(2.5f, 0f, 28f)]
    [InlineData(3.5f, 0f, 26f)]
    [InlineData(10f, 20f, 30f)]
    public void Dragging_sideways_rotates_the_model_by_whole_degrees(float dx, float dy, float turn)
    {
        var holder = Make<Ex3DHolder>("Holder");
        holder.CanRotation = true;
        holder.SetModel_Perfabs(new SceneObject("figure"), Vector3.One, new Vector3(0f, 30f, 0f), false);
        Swipe(new Vector2(dx, dy));
        // The drag is rounded to whole degrees, halves to the even number, and subtracted from 30:
        // 1.4 would give 1, but so small a move does not turn the model; 2.5 gives 2 and 3.5 gives
        // 4. A drag that is mainly vertical does nothing.
        Assert.Equal(turn, holder.ModelEulerAngles.Y, 0.01f);
    }

    [Fact]
    public void Model_holder_keeps_one_model_even_on_weak_devices()
    {
        var holder = Make<Ex3DHolder>("Holder");
        var first = new SceneObject("first");
        var second = new SceneObject("second");
        holder.SetModel_Perfabs(first, Vector3.One, default, false);
        holder.SetModel_Perfabs(second, Vector3.One, new Vector3(0f, 30f, 0f), false);
        Preferences.Set("memoryLv", 3);
        // The stored memory level keeps this model from being loaded, and the holder must then
        // keep the second one rather than become empty.
        holder.SetModel("heavy", Vector3.One, default, false, loadLv: 3);
        // The model stands in the middle of the holder: half the width of 600, minus half the
        // height, at a depth of 1000.
        Assert.Equal((false, second, new Vector3(300f, -300f, 1000f)), (first.Exists(), holder.Model, holder.ModelPosition));
        holder.SetSize(800f, 1000f);
        Assert.Equal(new Vector3(400f, -500f, 1000f), holder.ModelPosition);

        holder.SetRotationTween(new Vector3(0f, 120f, 0f), 1f, null);
        Frames(25);
        // Half of the second has passed, but the turn starts slowly: 30 + 90 × 0.0625 = 35.6,
        // where 0.0625 is 0.5 to the fourth power.
        Assert.Equal(35.6f, holder.ModelEulerAngles.Y, 0.1f);
    }

    [Fact]
    public void Lists_resize_to_fit_their_items()
    {
        var list = Make<ExList>("Stack");
        list.SetBound(10f, 20f, 5f, 5f);
        list.Insert(new UiComponent { Height = 99f });
        // The item of height 99 must leave no trace in the positions and sizes below.
        list.Clear();
        list.Insert(new UiComponent { Height = 40f });
        list.Insert(new UiComponent { Height = 60f });
        // Items start at the first bound, 10, and follow each other: 10 + 40 = 50. The background
        // is 10 + 40 + 60 + 20 = 130 high.
        Assert.Equal([(5f, 10f), (5f, 50f)], list.items.Select(item => (item.X, item.Y)));
        Assert.Equal((210f, 130f), (list.background.Width, list.background.Height));
    }

    [Fact]
    public void Carousel_centers_three_items_and_pools_the_rest()
    {
        var row = Make<SweepList>("Row");
        var cards = Enumerable.Range(0, 6).Select(_ => row.AddItemFromPool("ui://W/Card")!).ToArray();
        row.MoveItem();
        // Cards of 150 stand 170 apart in the middle; towards the edges they move closer together
        // and shrink to 0.9.
        Assert.Equal([34f, 170f, 340f, 510f, 680f, 737f], cards.Select(card => card.X));
        Assert.Equal([0.9, 0.976, 1, 1, 0.913, 0.9], cards.Select(card => Math.Round(card.ScaleX, 3)));

        var clicks = 0;
        foreach (var card in cards)
            card.Clicked = _ => clicks++;
        Swipe(new Vector2(-150f, 0f));
        // The swipe begins and ends on the row of cards but must not count as a click on one.
        Assert.Equal(0, clicks);
        Assert.Equal([12.8, 43.4, 207, 377, 547, 720], cards.Select(card => Math.Round(card.X, 1)));
        Assert.Equal(-150f, row.MoveOffset);

        row.RemoveChildrenToPool(1, 2);
        // Both ends of the range are included, so cards 1 and 2 go; the pool then hands out card
        // 2, the last one put in.
        Assert.Equal([cards[0], .. cards[3..]], row.Children);
        Assert.Same(cards[2], row.GetFromPool("ui://W/Card"));
    }

    [Fact]
    public void Script_tweens_survive_errors_complete_once_and_release_callbacks()
    {
        // The table "held" has weak keys, so its entries vanish once no tween refers to the
        // callbacks. The update function fails for values up to 3, and the tween must still reach
        // 10. One tween is killed without completion, and one is stopped by its update function,
        // the second value that "start" returns.
        Script("""
            held, last, ends = setmetatable({}, { __mode = "k" }), {}, 0
            local function start(name)
              local function update(value) last[name] = value assert(value > 3) end
              local own = { name }
              held[update], held[own] = true, true
              local tween = TweenUtils.TweenFloat(0, 10, 1, update, function() ends = ends + 1 end)
              TweenUtils.OnComplete(tween, function(self) last[self[1] .. " done"] = true end, own)
              return tween, update
            end
            start "whole"
            TweenUtils.KillTween(start "killed", false)
            TweenUtils.StopTween(select(2, start "stopped"))
            """);
        Frames(60);
        // The collection must run first, since weak entries disappear only then. Two ends are
        // expected, from the whole and the stopped tween; the killed one must not report any.
        Script("""
            collectgarbage()
            assert(last.whole == 10 and not last.killed and not last.stopped and ends == 2)
            assert(last["whole done"] and last["stopped done"] and not last["killed done"])
            assert(next(held) == nil, "something is still held")
            """);
    }

    [Fact]
    public void Flipping_a_card_twice_at_once_flips_it_once()
    {
        var card = new UiComponent();
        var back = new UiRoundedRect();
        var front = new UiRoundedRect { Visible = false };
        TweenUtils.TurnCard(card, back, front);
        Frames(7);
        Assert.Equal((true, false), (back.Visible, front.Visible));
        Frames(1);
        // The first flip is still in progress here. If this call were obeyed, the card would not
        // rest with its front shown and a turn of 0.
        TweenUtils.TurnCard(card, back, front);
        Frames(40);
        Assert.Equal((false, true, 0f), (back.Visible, front.Visible, front.TurnY));
    }

    private T Make<T>(string item) where T : UiObject => (T)Game.Ui.Add(UiPackage.Create("W", item)!);

    private void Swipe(Vector2 direction)
    {
        var start = new Vector2(400f, Screen.Height - 100f);
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Moved, TouchPhase.Ended })
        {
            // Each phase gets a frame of its own, and the touch ends where it moved to, so the
            // whole movement happens in one step.
            Input.Touch(1, phase == TouchPhase.Began ? start : start + direction, phase);
            Frames(1);
        }
    }
}
