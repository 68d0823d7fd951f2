namespace GameHost;

/// <summary>Combat formulas. Each is calculated in exactly this precision, so that all clients compute the same battle.</summary>
public static partial class BattleAlgorithm
{
    /// <summary>Returns the factor for the level-up amounts of a soldier's skill: 0 at level 1, 10.125 at level 10.</summary>
    public static float GetSkillLvCoefficient(int nLv) => (float)(nLv * 0.975 + nLv * (nLv + 1) / 80f) - 1f;

    /// <summary>Returns the factor for the level-up amounts of a hero's skill: −0.2 at level 1, 19.8 at level 10.</summary>
    public static float GetSkillLvCoefficientExt(int nLv) => (float)(nLv + nLv * (nLv + 1) / 10 - 1.2);

    /// <summary>Returns the factor for the level-up amounts of a weapon's skill: 0 at level 1, 9 at level 10, 29 at level 20.</summary>
    public static float GetSkillLvCoefficientExt2(int nLv)
    {
        var (tens, rest) = (nLv / 10, nLv % 10);
        return tens * (tens + 1) / 2 * 10 + (tens + 1) * rest - 1;
    }

    /// <summary>Returns the factor for the break amounts of a skill: 1 for one break, 2.25 for two.</summary>
    public static double GetSkillBreakLvCoefficient(int nBreakLv) => nBreakLv * 0.75f + nBreakLv * (nBreakLv + 1) * 0.125f;
}
