using Engine;

namespace GameHost;

/// <summary>Battle bonuses from account privileges, by camp. Values remain until the next battle overwrites them.</summary>
public sealed class BattlePrivilegeBuffManager
{
    private static readonly PerGame<BattlePrivilegeBuffManager> Current = new(() => new BattlePrivilegeBuffManager());

    private readonly Dictionary<BattlePrivilegeBuffType, float> own = [];
    private readonly Dictionary<BattlePrivilegeBuffType, float> enemy = [];

    public static BattlePrivilegeBuffManager Instance => Current.Value;

    public void InitData(BattlePrivilegeBuffType nBuffType, float nBuffValue, int nCamp) => ValuesOf(nCamp)[nBuffType] = nBuffValue;

    /// <summary>
    /// Returns the bonus that an account privilege gives a camp, as a fraction. 0 if the camp does not have the privilege.
    /// </summary>
    public float GetPrivailegeBuffValue(BattlePrivilegeBuffType battlePrivilegeBuffType, int nCamp) =>
        ValuesOf(nCamp).GetValueOrDefault(battlePrivilegeBuffType);

    private Dictionary<BattlePrivilegeBuffType, float> ValuesOf(int camp) =>
        camp == CampIds.Self ? own : enemy;
}
