namespace GameHost;

/// <summary>The kind of clip that a soldier plays over its posture. A skill plays its transition, the skill itself and its end.</summary>
public enum ROLE_ANIMATION
{
    Attack = 0,
    Hit = 1,
    Skill = 2,
    Transition = 3,
    Skill_End = 4,
    Roars = 66,
    Nothing = 99,
}
