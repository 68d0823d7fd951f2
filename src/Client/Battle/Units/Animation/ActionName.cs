/*
 * Names the animation clips with which StatusManager plays a soldier's actions and later
 * recognises them. The strings work as keys in both directions: they go to the animator, and
 * GetAnimation sorts the recorded name into a kind, with Nothing for a name it does not list. They
 * must stay constants, because the switches there use them as patterns.
 */
namespace GameHost;

/// <summary>The names of the soldiers' animation clips.</summary>
public static class ActionName
{
    public const string Attack_Name = "Attack";
    public const string Attack_Name_1 = "Attack_1";
    public const string Attack_Name_2 = "Attack_2";
    public const string Attack_Name_3 = "Attack_3";
    /// <summary>
    /// ClipsAfter pairs each transition with a skill and its end: "Transition_1" leads to "Skill_1"
    /// and then "Skill_1_End".
    /// </summary>
    public const string Transition_Name = "Transition";
    public const string Transition_Name_1 = "Transition_1";
    public const string Transition_Name_2 = "Transition_2";
    public const string Skill_Name = "Skill";
    public const string Skill_Name_1 = "Skill_1";
    public const string Skill_Name_2 = "Skill_2";
    public const string Skill_Name_3 = "Skill_3";
    public const string Skill_Name_4 = "Skill_4";
    public const string Skill_Name_5 = "Skill_5";
    public const string Skill_Name_End = "Skill_End";
    public const string Skill_Name_1_End = "Skill_1_End";
    public const string Skill_Name_2_End = "Skill_2_End";
    public const string Technique_Name = "Technique";
    public const string Hit_Name = "Hit";
    public const string FightIdle_Name = "Fightidle";
    public const string Idle_Name = "Idle";
    public const string Walk_Name = "Walk";
    public const string Run_Name = "Run";
    public const string Show_Name = "Show";
    public const string Victory_Name = "Victory";
    public const string Knee_Name = "Knee";
    public const string Dead_Name = "Dead";
    public const string Fail_Name = "Fail";
    public const string Born_Name = "Born";
    public const string Roars_Name = "Roars";
    public const string Deaded_Name = "Deaded";
}
