namespace GameHost;

/// <summary>Whose markers and buffs a condition tests: those of the attacker (ATK), of the target (TAG), or of neither (BUF).</summary>
public enum ConditionTarget
{
    ATK = 0,
    TAG = 1,
    BUF = 2,
}
