using Engine;

namespace GameHost;

/// <summary>
/// What happens in a battle, for whoever listens. News reaches only the listeners that take its kind of payload, at once and in
/// their order; one who joins meanwhile hears it too. All are forgotten when a battle begins anew.
/// </summary>
public sealed class BattleEventsLister
{
    private static readonly PerGame<BattleEventsLister> Current = new(() => new BattleEventsLister());

    private readonly Listeners<Action> mEventsCallbackDic = new();
    private readonly Listeners<Action<float>> mFeventsCallbackDic = new();
    private readonly Listeners<Action<CUnit>> mUnitEventsCallbackDic = new();
    private readonly Listeners<Action<CUnit, int>> mUnitIEventsCallbackDic = new();

    public static BattleEventsLister Instance => Current.Value;

    public void RegisterEventsCallback(BattleEventsEnum what, Action callback) => mEventsCallbackDic[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<float> callback) => mFeventsCallbackDic[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<CUnit> callback) => mUnitEventsCallbackDic[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<CUnit, int> callback) => mUnitIEventsCallbackDic[what].Add(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action callback) => mEventsCallbackDic[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<float> callback) => mFeventsCallbackDic[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<CUnit> callback) => mUnitEventsCallbackDic[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<CUnit, int> callback) =>
        mUnitIEventsCallbackDic[what].Remove(callback);

    public void NotifyEventsCallback(BattleEventsEnum what)
    {
        var listeners = mEventsCallbackDic[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i]();
    }

    public void NotifyEventsCallback(BattleEventsEnum what, float number)
    {
        var listeners = mFeventsCallbackDic[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](number);
    }

    public void NotifyEventsCallback(BattleEventsEnum what, CUnit unit)
    {
        var listeners = mUnitEventsCallbackDic[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](unit);
    }

    public void NotifyEventsCallback(BattleEventsEnum what, CUnit unit, int number)
    {
        var listeners = mUnitIEventsCallbackDic[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](unit, number);
    }

    public void ClearAllCallback()
    {
        mEventsCallbackDic.Clear();
        mFeventsCallbackDic.Clear();
        mUnitEventsCallbackDic.Clear();
        mUnitIEventsCallbackDic.Clear();
    }

    private sealed class Listeners<T>
    {
        private readonly List<T>?[] byEvent = new List<T>[(int)Enum.GetValues<BattleEventsEnum>().Max() + 1];

        public List<T> this[BattleEventsEnum what] => byEvent[(int)what] ??= [];

        public void Clear() => Array.Clear(byEvent);
    }
}
