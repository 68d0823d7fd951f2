using Engine;

namespace GameHost;

/// <summary>Plain objects that are used again. The pool makes none itself: only what was released can be taken.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : class
{
    private readonly Stack<T> m_Stack = [];

    public int countInactive => m_Stack.Count;

    public T Get()
    {
        var element = m_Stack.Pop();
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        // Kept twice, it would be given to two users.
        if (m_Stack.TryPeek(out var last) && last == element)
        {
            Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        actionOnRelease?.Invoke(element);
        m_Stack.Push(element);
    }
}
