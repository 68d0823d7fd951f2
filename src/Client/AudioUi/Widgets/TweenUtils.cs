using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Tweens for scripts. They run in real time, like all of the interface. A script function that fails is logged, and the tween continues.
/// The functions are released when their tween ends.
/// </summary>
public static class TweenUtils
{
    private const float FlipSeconds = 0.5f;
    private const float HalfTurn = 180f;

    private static readonly PerGame<List<(Tween Tween, LuaReference Reference)>> ActiveReferences = new(() => []);

    private static TweenRunner Tweens => Game.Current.Tweens;

    public static Tween TweenFloat(float start, float end, float duration, LuaFunction? OnUpdate, LuaFunction? OnCompleteCall = null) =>
        Begin(Tweens.Start(start, end, duration, value => Update(OnUpdate, value)).SetEase(Ease.Linear), OnUpdate, OnCompleteCall);

    public static Tween TweenVector2(
        Vector2 start, Vector2 end, float duration, LuaFunction? OnUpdate, LuaFunction? OnCompleteCall = null) =>
        Begin(Tweens.Start(start, end, duration, value => Update(OnUpdate, value)), OnUpdate, OnCompleteCall);

    public static Tween TweenVector3(
        Vector3 start, Vector3 end, float duration, LuaFunction? OnUpdate, LuaFunction? OnCompleteCall = null) =>
        Begin(Tweens.Start(start, end, duration, value => Update(OnUpdate, value)), OnUpdate, OnCompleteCall);

    /// <summary>
    /// Releases an update function. Its tween continues without it, and logs an error; use <see cref="KillTween"/> to end a tween.
    /// </summary>
    public static void StopTween(LuaFunction? OnUpdate)
    {
        if (OnUpdate is null)
            return;
        foreach (var (_, reference) in ActiveReferences.Value.FindAll(held => held.Reference.IsSameAs(OnUpdate)))
            reference.Dispose();
        OnUpdate.Dispose();
    }

    public static void KillTween(Tween tweener, bool bComplete) => tweener.Kill(bComplete);

    /// <summary>Flips a card to its other face, unless it is already being flipped.</summary>
    public static void TurnCard(UiObject part, UiObject _back, UiObject _front)
    {
        if (Tweens.IsTweened(part) || Tweens.IsTweened(_back) || Tweens.IsTweened(_front))
            return;
        var (leaving, coming) = _front.Visible ? (_front, _back) : (_back, _front);
        Tweens.Start(0f, HalfTurn, FlipSeconds, angle =>
        {
            (leaving.TurnY, coming.TurnY) = (angle, angle - HalfTurn);
            if (angle > HalfTurn / 2f)
                (leaving.Visible, coming.Visible) = (false, true);
        }).SetEase(Ease.QuadOut).SetTarget(part).InRealTime();
    }

    public static void SetEase(Tween tweener, Ease ease) => tweener.SetEase(ease);

    public static void OnComplete(Tween tweener, LuaFunction func) => Complete(tweener, func, () => func.Notify());

    public static void OnComplete(Tween tweener, LuaFunction func, object? self)
    {
        KeepReference(tweener, self as LuaTable);
        Complete(tweener, func, () => func.Notify(self));
    }

    public static void SetDelay(Tween tweener, float delay) => tweener.SetDelay(delay);

    public static void SetLoops(Tween tweener, int loops, bool yoyo = false) => tweener.SetRepeat(loops, yoyo);

    public static void SetTarget(Tween tweener, object target) => tweener.SetTarget(target);

    /// <summary>Ends all tweens that call script functions, because the scripts are about to be unloaded.</summary>
    internal static void KillAll()
    {
        foreach (var (tween, _) in ActiveReferences.Value.ToArray())
            tween.Kill();
    }

    private static Tween Begin(Tween tween, LuaFunction? update, LuaFunction? completed)
    {
        KeepReference(tween.InRealTime(), update);
        Complete(tween, completed, () => completed?.Notify());
        return tween;
    }

    private static void Update<T>(LuaFunction? update, T value)
    {
        if (update is { IsAlive: false })
            Log.Error("The update function of a running tween has been released. Call KillTween to end the tween.");
        else
            update?.Notify(value);
    }

    private static void Complete(Tween tween, LuaFunction? function, Action call)
    {
        KeepReference(tween, function);
        tween.OnComplete(call);
    }

    private static void KeepReference(Tween tween, LuaReference? reference)
    {
        if (reference is null)
            return;
        ActiveReferences.Value.Add((tween, reference));
        tween.OnEnded(() =>
        {
            reference.Dispose();
            ActiveReferences.Value.Remove((tween, reference));
        });
    }
}
