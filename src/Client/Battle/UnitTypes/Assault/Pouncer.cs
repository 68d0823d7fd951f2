namespace GameHost;

/// <summary>His leaps end with a blow and a pause, and his passives add entries of their own to each of his hits.</summary>
public abstract class Pouncer : CArmyAggressivity
{
    protected static UnitForm Leaping { get; } = Assault with
    {
        LearnsProfession = true,
        Attachments = Attachments.All,
        ShowsCourse = false,
        HarmlessFlyers = false,
        CastAwaits = Moves.Jumps,
        ArrivesFrom = Moves.Jumps,
        LandingRestartsCooldown = true,
    };
}
