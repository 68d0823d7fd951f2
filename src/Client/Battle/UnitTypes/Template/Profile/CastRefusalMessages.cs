namespace GameHost;

/// <summary>What the log says of a refused cast; {0} stands for the skill's id and {1} for the soldier's.</summary>
public sealed record CastRefusalMessages(string Disabled, string Busy, string Dead)
{
    public static CastRefusalMessages Plain { get; } = new(
        "Skill is Disenable<------------------------",
        "Skill is playing<------------------------",
        "unit is dead<------------------------");

    public static CastRefusalMessages NamingTheSkill { get; } = Plain with { Busy = Plain.Busy + " use sid = {0}" };
}
