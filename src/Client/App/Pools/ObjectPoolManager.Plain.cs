namespace GameHost;

/// <summary>Pools of plain objects, one for each type.</summary>
public sealed partial class ObjectPoolManager
{
    private readonly Dictionary<Type, object> objectPools = [];

    /// <summary>Creates the pool of a type, replacing any existing pool.</summary>
    public ObjectPool<T> CreatePool<T>(Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : class
    {
        var pool = new ObjectPool<T>(actionOnGet, actionOnRelease);
        objectPools[typeof(T)] = pool;
        return pool;
    }

    public ObjectPool<T>? GetPool<T>() where T : class => (ObjectPool<T>?)objectPools.GetValueOrDefault(typeof(T));

    public T? Get<T>() where T : class => GetPool<T>()?.Get();

    public void Release<T>(T element) where T : class => GetPool<T>()?.Release(element);
}
