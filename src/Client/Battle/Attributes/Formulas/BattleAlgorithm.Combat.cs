namespace GameHost;

public static partial class BattleAlgorithm
{
    /// <summary>
    /// Returns the damage of a physical hit after the target's defence. A defence of 100 lets 90% of the damage through, a defence of 1,000
    /// 60%. A negative defence adds at most a third.
    /// </summary>
    public static double GetPhysicalDamage(
        double phyDamageValue, double phyDamageCorrectATK, double phyDamageCorrectTGA,
        double defense, double enPhyPenetratValue, double enPhyPenetratPercent)
    {
        var x = Math.Max((1 - enPhyPenetratPercent) * defense - enPhyPenetratValue, -180) * 0.002;
        return (phyDamageCorrectATK + 1 + phyDamageCorrectTGA) * ((1 - 0.6 * x / (x + 1)) * phyDamageValue);
    }

    public static double GetCritDamage(
        double phyDamage, double critOverride, double toughPenetrat, double tough, double critCorrect, double critHarmExt) =>
        (TowardsHalf(Math.Max(toughPenetrat - tough, -500) * 0.001) + critOverride + critCorrect) * phyDamage + critHarmExt;

    /// <summary>
    /// Returns the damage of a magic hit. The difference between the attacking commander's intelligence and the defending commander's
    /// knowledge multiplies it by a factor from 0.2 to 11.
    /// </summary>
    public static double GetMagicDamage(
        double magDamageValue, double ATKIntelligence, double TGAKnowledge, double magDamageCorrectATK, double magDamageCorrectTGA)
    {
        var gap = Math.Clamp(ATKIntelligence * 0.002 - TGAKnowledge * 0.0018, -0.8, 10);
        return Math.Max(gap + 1 + magDamageCorrectATK + magDamageCorrectTGA, 0) * magDamageValue;
    }

    /// <summary>
    /// Returns the seconds between two common attacks. Attack speed reduces them down to a third; negative values up to double them.
    /// </summary>
    public static double GetAttactFrequency(float baseAtkSpeed, double attackSpeed, double atkSpdCorrect)
    {
        var reached = 1f - MathF.Pow(0.997f, MathF.Abs((float)(attackSpeed / 10)));
        var change = reached * (attackSpeed < 0 ? -50f : 200f);
        return baseAtkSpeed * 100f / ((double)change + 100 + atkSpdCorrect);
    }

    public static double GetCritProbability(double critProValue, double defCritValue, double critCorrect, double defCritCorrect) =>
        ChanceFromRatingLead(critProValue - defCritValue) + critCorrect + defCritCorrect;

    public static double GetMissProbability(double missProValue, double hitProValue, double missCorrect, double hitProCorrect) =>
        ChanceFromRatingLead(missProValue - hitProValue) + missCorrect - hitProCorrect;

    public static double GetCureHp(double cureHpValue, double cureProCorrect, double cureValueCorrect) =>
        Corrected(cureHpValue, cureProCorrect, cureValueCorrect);

    /// <summary>Returns the amount to add to a cooldown, not the new cooldown.</summary>
    public static double GetCDTimeOffset(double nMaxCDTime, double CDProCorrect, double CDValueCorrect) =>
        nMaxCDTime * CDProCorrect + CDValueCorrect;

    public static double GetMaxCDTime(double cdTime, double maxCDProCorrect, double maxCDValCorrect) =>
        Corrected(cdTime, maxCDProCorrect, maxCDValCorrect);

    public static double GetNowCDTime(double nMaxCDTime, double nowCDProCorrect, double nowCDValCorrect) =>
        Corrected(nMaxCDTime, nowCDProCorrect, nowCDValCorrect);

    private static double Corrected(double value, double fraction, double flat) => (fraction + 1) * value + flat;

    /// <summary>
    /// Returns the chance of a critical hit or a miss that results from a lead in rating points over the opponent: 1/6 for 100 points, 1/4
    /// for 200, and never more than 1/2.
    /// </summary>
    private static double ChanceFromRatingLead(double lead) => TowardsHalf(Math.Max(lead, 0) * 0.005);

    private static double TowardsHalf(double x) => 0.5 * x / (x + 1);
}
