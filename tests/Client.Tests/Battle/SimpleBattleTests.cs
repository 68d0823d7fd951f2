/*
 * Fights a small battle from deployment to victory, lets four more seconds pass and leaves it.
 */
using GameHost;
using Xunit;

public sealed class SimpleBattleTests
{
    [Fact]
    public void Two_troops_of_footmen_beat_one()
    {
        using var battle = new TestBattle(own: [101, 101], enemy: [101]);
        // Each troop has 25 soldiers.
        Assert.Equal((50, 25), (battle.Soldiers(Camp.Self).Count, battle.Soldiers(Camp.Enemy).Count));

        Assert.Equal(Camp.Self, battle.Fight().FightToEnd());

        battle.Seconds(4);
        battle.Leave();
    }
}
