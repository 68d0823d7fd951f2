namespace GameHost;

/// <summary>
/// Critical hits, dealt after the hit's own damage. A single roll selects the first tier whose chance is high enough. The tier deals its
/// flat value and then a percentage of the sender's attack, as two separate hits.
/// </summary>
internal static class CriticalDamageDealingRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        Crit(SAttribute.Crit, (c, tiers) => Strike(c, tiers, Util.Random(0f, tiers[^1]._probability))),
        Crit(SAttribute.Crit_Common, (c, tiers) => Strike(c, tiers, RollUnlessGuaranteed(c))),
        Crit(SAttribute.Skill_Crit_With_Damnation, (c, tiers) => Strike(c, tiers, Util.Random(0f, 1f), c.Attributes.getDamnationLayers())),
        Crit(SAttribute.Skill_Crit_With_Sequelae, StrikeIfAfflicted),
    ];

    private static AttributeEffectRule Crit(SAttribute id, Action<AttributeEffectEvent, List<CritInfo>> strike) => new(id, c =>
    {
        if (c.Entry._critInfoVec is { Count: > 0 } tiers)
            strike(c, tiers);
    });

    /// <summary>
    /// Returns the random number from 0 to 1 that decides on a critical hit (the lower, the better), or 0 if the hit is sure to be
    /// critical. Draws a number in any case, to keep the random sequence unchanged.
    /// </summary>
    private static float RollUnlessGuaranteed(AttributeEffectEvent c)
    {
        var roll = Util.Random(0f, 1f);
        return c.Sender?.m_Crit_Common_Satisfy.m_Crit_Common_Satisfy == true ? 0f : roll;
    }

    private static void StrikeIfAfflicted(AttributeEffectEvent c, List<CritInfo> tiers)
    {
        if (c.Entry._conditionSequelaeid > 0 && c.Buffs.GetSequelae_Status((Sequelae)c.Entry._conditionSequelaeid))
            Strike(c, tiers, Util.Random(0f, 1f));
    }

    private static void Strike(AttributeEffectEvent c, List<CritInfo> tiers, float roll, int chanceFactor = 1)
    {
        var (sender, receiver) = (c.Sender, c.Unit);
        var rating = sender?.Attributes.GetCritValue() ?? 0f;
        foreach (var tier in tiers)
        {
            var own = tier._probability * chanceFactor + (float)(sender?.m_critValue_Mod ?? 0);
            if (BattleAlgorithm.GetCritProbability(rating, c.Attributes.GetAntiriotValue(), own, c.Attributes.GetAntiriotMod()) < roll)
                continue;
            receiver.m_critStatus = true;
            c.ChangeHp(c.Sign * tier._value);
            c.ChangeHp(Damage(c.Effect.SenderAttack, c.Sign * tier._percent, sender, receiver));
            return;
        }
    }

    private static int Damage(int attack, int percent, CUnit? sender, CUnit receiver) =>
        (int)BattleAlgorithm.GetCritDamage(
            percent < 0 ? -attack : attack, Math.Abs(percent / 100f), sender?.Attributes.GetTenacityBite() ?? 0f,
            receiver.Attributes.GetTenacity(), (sender?.m_critHarm ?? 0f) + receiver.m_critHarm, sender?.m_critHarmExt ?? 0f);
}
