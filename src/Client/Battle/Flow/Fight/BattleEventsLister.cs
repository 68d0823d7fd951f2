/*
 * Keeps four separate tables of listeners, one for each callback signature, and each table holds
 * one list per event. The argument types at the call pick the overload and with it the table, so
 * registering, removing and notifying must agree on them: a listener that takes a soldier is not
 * reached by a notification that passes a soldier and a number. An integer passed alone converts
 * to float and reaches the number listeners.
 */
using Engine;

namespace GameHost;

/// <summary>
/// Event bus of a battle. An event calls only the listeners with matching parameters, immediately and in order of registration, including
/// those added during the call. All listeners are removed when a battle is restarted or left.
/// </summary>
public sealed class BattleEventsLister
{
    private static readonly PerGame<BattleEventsLister> Current = new(() => new BattleEventsLister());

    private readonly BattleListenersByEvent<Action> plainListeners = new();
    private readonly BattleListenersByEvent<Action<float>> numberListeners = new();
    private readonly BattleListenersByEvent<Action<CUnit>> soldierListeners = new();
    private readonly BattleListenersByEvent<Action<CUnit, int>> soldierNumberListeners = new();

    public static BattleEventsLister Instance => Current.Value;

    /// <summary>
    /// Nothing checks for duplicates: a callback registered twice is called twice and has to be
    /// removed twice.
    /// </summary>
    public void RegisterEventsCallback(BattleEventsEnum what, Action callback) => plainListeners[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<float> callback) => numberListeners[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<CUnit> callback) => soldierListeners[what].Add(callback);

    public void RegisterEventsCallback(BattleEventsEnum what, Action<CUnit, int> callback) => soldierNumberListeners[what].Add(callback);

    /// <summary>
    /// Removes the first equal delegate, and does nothing if there is none. Delegates are equal
    /// when target and method match, so pass the same method or the stored delegate, not a newly
    /// written lambda.
    /// </summary>
    public void UnRegisterEventsCallback(BattleEventsEnum what, Action callback) => plainListeners[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<float> callback) => numberListeners[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<CUnit> callback) => soldierListeners[what].Remove(callback);

    public void UnRegisterEventsCallback(BattleEventsEnum what, Action<CUnit, int> callback) =>
        soldierNumberListeners[what].Remove(callback);

    public void NotifyEventsCallback(BattleEventsEnum what)
    {
        var listeners = plainListeners[what];
        // The count is read again on each pass, which lets listeners register others meanwhile; a
        // foreach would throw once the list changed.
        for (var i = 0; i < listeners.Count; i++)
            listeners[i]();
    }

    public void NotifyEventsCallback(BattleEventsEnum what, float number)
    {
        var listeners = numberListeners[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](number);
    }

    public void NotifyEventsCallback(BattleEventsEnum what, CUnit unit)
    {
        var listeners = soldierListeners[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](unit);
    }

    public void NotifyEventsCallback(BattleEventsEnum what, CUnit unit, int number)
    {
        var listeners = soldierNumberListeners[what];
        for (var i = 0; i < listeners.Count; i++)
            listeners[i](unit, number);
    }

    public void ClearAllCallback()
    {
        // Clearing drops the lists instead of emptying them, so a notification that is already
        // running goes through the list it holds.
        plainListeners.Clear();
        numberListeners.Clear();
        soldierListeners.Clear();
        soldierNumberListeners.Clear();
    }

    private sealed class BattleListenersByEvent<T>
    {
        /// <summary>
        /// Indexed directly by the event's number: the highest is 7, which gives 8 slots, with slot
        /// 0 unused. The size follows the enum when events are added, but a negative value would be
        /// out of range.
        /// </summary>
        private readonly List<T>?[] byEvent = new List<T>[(int)Enum.GetValues<BattleEventsEnum>().Max() + 1];

        /// <summary>
        /// Creates the list on first access, even when only notifying or removing, so callers never
        /// get null.
        /// </summary>
        public List<T> this[BattleEventsEnum what] => byEvent[(int)what] ??= [];

        public void Clear() => Array.Clear(byEvent);
    }
}
