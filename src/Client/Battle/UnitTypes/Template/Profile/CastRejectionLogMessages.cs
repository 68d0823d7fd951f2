namespace GameHost;

/// <summary>Log messages for rejected casts. {0} is the skill's id, {1} the unit's.</summary>
public sealed record CastRejectionLogMessages(string Disabled, string Busy, string Dead)
{
    public static CastRejectionLogMessages Plain { get; } = new(
        "Skill is Disenable<------------------------",
        "Skill is playing<------------------------",
        "unit is dead<------------------------");

    public static CastRejectionLogMessages NamingTheSkill { get; } = Plain with { Busy = Plain.Busy + " use sid = {0}" };
}
