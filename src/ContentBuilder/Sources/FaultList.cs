using Engine;

namespace ContentBuilder;

/// <summary>Gathers the faults of many steps, from any thread, so that people are told of all at once.</summary>
internal sealed class FaultList
{
    private readonly List<string> faults = [];

    /// <summary>Makes something of each source, several at a time. What is wrong with any of them is thrown together.</summary>
    /// <exception cref="FaultyContentException">Sources cannot be used.</exception>
    public static TMade[] MakeAll<T, TMade>(IEnumerable<T> sources, Func<T, TMade> make)
    {
        var faults = new FaultList();
        var made = sources.AsParallel().AsOrdered().Select(source => faults.Try(() => make(source))).ToArray();
        faults.Throw();
        return made!;
    }

    public void Add(IEnumerable<string> found)
    {
        lock (faults)
            faults.AddRange(found);
    }

    /// <summary>What a step gives, or its type's default if it finds sources faulty.</summary>
    public T? Try<T>(Func<T> step)
    {
        try
        {
            return step();
        }
        catch (Exception fault) when (fault is DataException or FaultyContentException)
        {
            Add(fault.Message.Split('\n'));
            return default;
        }
    }

    public void Try(Action step) => Try(() =>
    {
        step();
        return true;
    });

    /// <exception cref="FaultyContentException">There are faults.</exception>
    public void Throw()
    {
        if (faults.Count > 0)
            throw new FaultyContentException(faults);
    }
}
