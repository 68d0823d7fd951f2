namespace GameHost;

/// <summary>
/// The battle's laws in numbers. Each is calculated in the precision written here, so that every client fights the same battle.
/// </summary>
public static partial class BattleAlgorithm
{
    /// <summary>What the level of a soldier's skill counts: 0 at level 1, 10.125 at 10.</summary>
    public static float GetSkillLvCoefficient(int nLv) => (float)(nLv * 0.975 + nLv * (nLv + 1) / 80f) - 1f;

    /// <summary>What the level of a hero's skill counts: −0.2 at level 1, 19.8 at 10.</summary>
    public static float GetSkillLvCoefficientExt(int nLv) => (float)(nLv + nLv * (nLv + 1) / 10 - 1.2);

    /// <summary>What the level of a weapon's skill counts: each level of the first ten 1, of the second ten 2, and so on.</summary>
    public static float GetSkillLvCoefficientExt2(int nLv)
    {
        var (tens, rest) = (nLv / 10, nLv % 10);
        return tens * (tens + 1) / 2 * 10 + (tens + 1) * rest - 1;
    }

    /// <summary>What the breaks of a skill count: 1 at the first, 2.25 at the second.</summary>
    public static double GetSkillBreakLvCoefficient(int nBreakLv) => nBreakLv * 0.75f + nBreakLv * (nBreakLv + 1) * 0.125f;
}
