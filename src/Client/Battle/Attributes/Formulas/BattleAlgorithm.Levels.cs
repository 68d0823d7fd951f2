namespace GameHost;

/// <summary>Combat formulas. Each is calculated in exactly this precision, so that all clients compute the same battle.</summary>
public static partial class BattleAlgorithm
{
    /// <summary>Strength factor of a unit's skill level: 0 at level 1, 10.125 at level 10.</summary>
    public static float GetSkillLvCoefficient(int nLv) => (float)(nLv * 0.975 + nLv * (nLv + 1) / 80f) - 1f;

    /// <summary>Strength factor of a hero's skill level: −0.2 at level 1, 19.8 at level 10.</summary>
    public static float GetSkillLvCoefficientExt(int nLv) => (float)(nLv + nLv * (nLv + 1) / 10 - 1.2);

    /// <summary>Strength factor of a weapon's skill level: 0 at level 1, 9 at level 10, 29 at level 20.</summary>
    public static float GetSkillLvCoefficientExt2(int nLv)
    {
        var (tens, rest) = (nLv / 10, nLv % 10);
        return tens * (tens + 1) / 2 * 10 + (tens + 1) * rest - 1;
    }

    /// <summary>Strength factor of a skill's break level: 1 at level 1, 2.25 at level 2.</summary>
    public static double GetSkillBreakLvCoefficient(int nBreakLv) => nBreakLv * 0.75f + nBreakLv * (nBreakLv + 1) * 0.125f;
}
