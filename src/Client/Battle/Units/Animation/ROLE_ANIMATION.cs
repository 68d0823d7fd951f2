namespace GameHost;

/// <summary>What kind of clip a soldier plays over his posture. A skill goes from its transition through the skill to its end.</summary>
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
