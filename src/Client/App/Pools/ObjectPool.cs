using Engine;

namespace GameHost;

/// <summary>Reuses plain objects. The pool creates none itself: only objects that have been released can be taken.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : class
{
    private readonly Stack<T> stack = [];

    public int countInactive => stack.Count;

    public T Get()
    {
        var element = stack.Pop();
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        // Stored twice, it would be given to two users.
        if (stack.TryPeek(out var last) && last == element)
        {
            Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        actionOnRelease?.Invoke(element);
        stack.Push(element);
    }
}
