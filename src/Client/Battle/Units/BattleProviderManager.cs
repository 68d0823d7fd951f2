namespace GameHost;

/// <summary>Holds the helper objects of one soldier, such as its steering, by their exact type. The first of a type is kept.</summary>
public sealed class BattleProviderManager(CUnit unit)
{
    /// <summary>
    /// The soldier's helper objects by type. A list is searched faster than a dictionary here: each soldier has only two or three.
    /// </summary>
    private readonly List<(Type Key, object Provider)> providers = [];

    private bool inited;

    public void Init()
    {
        if (inited)
            return;
        foreach (var (_, provider) in providers)
            (provider as IBattleProvider)?.OnInitProvider();
        inited = true;
    }

    public void Update()
    {
        foreach (var (_, provider) in providers)
            (provider as IBattleProvider)?.UpdateProvider();
    }

    public void Register(object? obj)
    {
        if (obj is not null && IndexOf(obj.GetType()) < 0)
            Add(obj.GetType(), obj);
    }

    public void Register<T>(params object[] arguments) where T : class
    {
        if (IndexOf(typeof(T)) < 0)
            Add(typeof(T), Activator.CreateInstance(typeof(T), arguments)!);
    }

    public void Register<T, U>() where U : class, T, new()
    {
        if (IndexOf(typeof(T)) < 0)
            Add(typeof(T), new U());
    }

    public void Unregister<T>()
    {
        if (IndexOf(typeof(T)) is >= 0 and var index)
            providers.RemoveAt(index);
    }

    public T? Get<T>() where T : class => IndexOf(typeof(T)) is >= 0 and var index ? (T)providers[index].Provider : null;

    private int IndexOf(Type key)
    {
        for (var i = 0; i < providers.Count; i++)
            if (providers[i].Key == key)
                return i;
        return -1;
    }

    private void Add(Type key, object obj)
    {
        if (obj is IBattleProvider provider)
        {
            provider.OnRegisterCUnit(unit);
            if (inited)
                provider.OnInitProvider();
        }
        providers.Add((key, obj));
    }
}
