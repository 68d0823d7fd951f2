/*
 * Checks which units an effect unit reaches for each scope, side and limit. A test places units,
 * adjusts an effect unit built by Harm, Help or TwoHalves, and delivers it through FindReceivers,
 * which clears old messages first and then lists the units that got one. That list follows the
 * order of the troops and not the order of delivery, so the expected arrays are written in troop
 * order. Area scopes find just the units that were placed.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class ScopeTests : SkillTestBattle
{
    [Fact]
    public void Circles_are_centered_on_the_point_and_rectangles_extend_from_the_sender()
    {
        // A heading of 90 degrees turns the sender towards positive X, so ahead means larger X and
        // its left side is positive Z.
        Place(Sender, 0, 0, heading: 90);
        var near = Place(Foes[0], 0.8f, 0);
        var far = Place(Foes[1], 4.5f, 1);
        var aside = Place(Foes[2], 1, 5);
        var behind = Place(Foes[3], -2, 0);
        var atPoint = Place(Foes[4], 20, 20);
        // A friend stands inside the frontal rectangles and must stay out of the results, because
        // the effect is aimed at the opposite side.
        Place(Own[1], 2, 0);
        (ScopeType Scope, int Rect, CollectionAnchors Anchor, CUnit[] Hit)[] cases =
        [
            (ScopeType.Part, 100, CollectionAnchors.Front, [atPoint]),
            (ScopeType.Part, 101, CollectionAnchors.Front, [near]),
            (ScopeType.Part, 305, CollectionAnchors.Front, [near, far]),
            (ScopeType.Part, 305, CollectionAnchors.Center, [near, behind]),
            (ScopeType.MultiplePart, 1202, CollectionAnchors.Front, [near, aside]),
            (ScopeType.SelfOffsetPosPart, 0, CollectionAnchors.Front, [aside]),
            (ScopeType.SelfOffsetPosPart, 101, CollectionAnchors.Front, [near]),
            (ScopeType.Behind, 305, CollectionAnchors.Center, [atPoint]),
            (ScopeType.Race, 0, CollectionAnchors.Front, []),
        ];
        Assert.All(cases, c =>
        {
            // The hits fit a size of 3 wide by 5 long for 305. From the front it covers far, 4.5
            // ahead and 1 aside. Centred, it reaches 2.5 each way, which loses far and gains
            // behind. The sender offset of (-5, 1) is turned with the heading and lands on (1, 5),
            // where aside stands.
            var effect = Harm(c.Scope);
            effect._rect = c.Rect;
            effect._collectionAnchors = (int)c.Anchor;
            effect._radius = 1f;
            (effect._senderPointX, effect._senderPointZ) = (-5f, 1f);
            Assert.Equal(c.Hit, FindReceivers(effect, null, point: new Vector3(19, 0, 20)));
        });
    }

    [Fact]
    public void Sectors_rotate_per_delivery_and_negative_radii_start_at_the_body()
    {
        Place(Sender, 0, 0);
        CUnit[] fan = [Place(Foes[0], -2, 2), Place(Foes[1], 0.01f, 2.9f), Place(Foes[2], 2, 2)];
        // This unit is in line with the middle sector but too far away, so it must not appear
        // beside the one at 2.9.
        Place(Foes[3], 0.01f, 3.2f);
        var effect = Harm(ScopeType.Sector);
        effect._radius = -2f;
        effect._sectorAngle = 20f;
        effect._offsetAngles = [-45f, 0f, 45f];

        // The delivery index selects the offset angle. Index 3 is past the end and keeps the last
        // angle, so it hits fan[2] again instead of starting over at fan[0].
        Assert.Equal([.. fan, fan[2]], Enumerable.Range(0, 4).Select(i => Assert.Single(FindReceivers(effect, null, i, Vector3.Zero))));
        // The negative radius of 2 is measured from the edge of the body, which gives 2.5 from the
        // centre.
        Assert.Equal((true, 2.5f, 20f), (Battle.Logic.bDrawSector, Battle.Logic.roundRadius, Battle.Logic.sectorAngle));
    }

    [Fact]
    public void Areas_hit_the_main_target_first_and_respect_their_limit()
    {
        for (var i = 0; i < 10; i++)
            Place(Foes[i], 1 + i * 0.1f, 1);
        var effect = Harm(ScopeType.Part, new SattributeData { _conditionCount = 3 });
        (effect._radius, effect.Acount) = (3f, 3);

        var hit = FindReceivers(effect, Foes[9]);
        // Foes[9] is the last in order and still gets one of the three places, because the main
        // target is served before the area is searched.
        Assert.Equal([Foes[0], Foes[1], Foes[9]], hit);
        Assert.All(hit, unit => Assert.Single(((BattleHarmInfo)unit.FightInfo[0]).attributeList));
        Assert.Equal(
            (3, 3, 0), (Executor.GetStatisticsAllCount(), Executor.GetStatisticsEnemyCount(), Executor.GetStatisticsFriendCount()));

        Kill(Foes[9]);
        Kill(Foes[0]);
        // A dead main target takes no place, and the dead Foes[0] is skipped, so the next three
        // living units fill the limit.
        Assert.Equal(Foes[1..4], FindReceivers(effect, Foes[9]));

        Sender.GetAttributeManager().SetMultipleTargetCount(5);
        // The unit's own target count leaves an ordinary skill at its limit of 3. It raises the
        // limit to 5 once the effect belongs to the common attack.
        Assert.Equal(3, FindReceivers(effect, Foes[9]).Count);
        effect._sid = CommonAttack;
        Assert.Equal(5, FindReceivers(effect, Foes[9]).Count);
    }

    [Theory]
    [InlineData(ScopeType.HorizontalEmbattle, 6, new[] { 5, 6, 7, 8 })]
    [InlineData(ScopeType.VerticalEmbattle, 6, new[] { 2, 6, 10, 14, 18, 22 })]
    [InlineData(ScopeType.AroundEmbattle, 1, new[] { 1, 2, 5 })]
    [InlineData(ScopeType.AroundEmbattle, 8, new[] { 4, 7, 8, 12 })]
    [InlineData(ScopeType.AroundEmbattle, 21, new[] { 21, 22 })]
    public void Formation_scopes_use_slot_numbers(ScopeType scope, int from, int[] slots)
    {
        // Slot 99 takes the leaders and the other troops out of the formation, so they cannot
        // share a number with the units under test.
        foreach (var unit in Everybody)
            unit.GetAttributeManager().SetPlaceID(99);
        for (var i = 0; i < Own.Count; i++)
        {
            Own[i].GetAttributeManager().SetPlaceID(i + 1);
            Foes[i].GetAttributeManager().SetPlaceID(i + 1);
        }
        var sender = Own[from - 1];
        // Slots are numbered in rows of four: the row of 6 is 5 to 8 and its column runs in steps
        // of four. Slot 8 ends a row, so 9 is not its neighbour although the numbers are adjacent.
        Assert.Equal(slots.Select(slot => Own[slot - 1]), FindReceivers(Help(scope), sender, sender: sender));

        // The search for friends around each target must not disturb the iteration over the targets.
        Assert.Equal(slots.Select(slot => Foes[slot - 1]), FindReceivers(TwoHalves(scope), sender, sender: sender).Intersect(Foes));
    }

    [Fact]
    public void Effect_units_reach_only_their_side()
    {
        var (friend, foe) = (Own[1], Foes[0]);
        (Nocuity Side, Impacts Deed, CUnit Target, CUnit? Hit)[] cases =
        [
            (Nocuity.Opposite, Impacts.Harm, foe, foe), (Nocuity.Opposite, Impacts.Harm, friend, null),
            (Nocuity.Opposite, Impacts.Assist, foe, null), (Nocuity.Opposite, Impacts.Assist, Sender, Sender),
            (Nocuity.Friendly, Impacts.Assist, friend, friend), (Nocuity.Friendly, Impacts.Assist, foe, null),
            (Nocuity.Both, Impacts.Harm, friend, friend), (Nocuity.Both, Impacts.Harm, Sender, null),
            (Nocuity.Both, Impacts.Assist, friend, null), (Nocuity.Self, Impacts.Assist, foe, Sender),
            (Nocuity.Team, Impacts.Assist, friend, friend), (Nocuity.Team, Impacts.Assist, foe, null),
        ];
        Assert.All(cases, c =>
        {
            var effect = Harm();
            (effect._nocuity, effect._impacts) = ((int)c.Side, (int)c.Deed);
            // SingleOrDefault gives null when nobody is reached and throws when more than one unit
            // is, so a hit on a bystander fails the case too.
            Assert.Equal(c.Hit, FindReceivers(effect, c.Target).SingleOrDefault());
        });

        Kill(Foes[1]);
        Assert.Equal(Battle.Soldiers(Camp.Enemy).Except([Foes[1]]), FindReceivers(Harm(ScopeType.FullField), foe));
        Assert.Equal(24, FindReceivers(Harm(ScopeType.Team), foe).Count);
        // The same foe that yields 24 receivers for harm yields none for help, since the side is
        // checked for the whole team.
        Assert.Empty(FindReceivers(Help(ScopeType.Team), foe));
    }

    [Theory]
    [InlineData(ScopeType.Single)]
    [InlineData(ScopeType.Part)]
    [InlineData(ScopeType.FullField)]
    public void Two_sided_effect_units_harm_enemies_and_heal_friends(ScopeType scope)
    {
        var (foe, friend) = (Place(Foes[0], 10, 10), Place(Own[12], 11, 10));

        FindReceivers(TwoHalves(scope), foe);

        Assert.Equal([-10], foe.FightInfo.Select(message => ((BattleHarmInfo)message).hp));
        // The friend gets one message from each of the two Help units. Their attack of -10 arrives
        // as a gain of 10, whereas the harm of 10 reaches the foe as -10.
        Assert.Equal([10, 10], friend.FightInfo.Select(message => ((BattleHarmInfo)message).hp));
    }

    /// <summary>
    /// Builds harm for the enemy that carries two help units for friends near each target. The
    /// radius of 2 takes in a friend standing 1 away.
    /// </summary>
    private static BattleSkillInfo TwoHalves(ScopeType scope)
    {
        var effect = Harm(scope);
        (effect._nocuity, effect._radius) = ((int)Nocuity.Opposite_Harm_Friendly_Assist_Half, 2f);
        (effect._uidExtType, effect._uidExtData) = ((int)UidExtType.UidExtType_Spawn, [Help(), Help()]);
        return effect;
    }
}
