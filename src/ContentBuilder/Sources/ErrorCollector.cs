using Engine;

namespace ContentBuilder;

/// <summary>Collects the errors of many steps, on any thread, so that all are reported at once.</summary>
internal sealed class ErrorCollector
{
    private readonly List<string> errors = [];

    /// <summary>Makes something of each source, several at a time. What is wrong with any of them is thrown together.</summary>
    /// <exception cref="InvalidContentException">Sources cannot be used.</exception>
    public static TMade[] MakeAll<T, TMade>(IEnumerable<T> sources, Func<T, TMade> make)
    {
        var errors = new ErrorCollector();
        var created = sources.AsParallel().AsOrdered().Select(source => errors.Try(() => make(source))).ToArray();
        errors.Throw();
        return created!;
    }

    public void Add(IEnumerable<string> found)
    {
        lock (errors)
            errors.AddRange(found);
    }

    /// <summary>What a step gives, or its type's default if it reports errors.</summary>
    public T? Try<T>(Func<T> step)
    {
        try
        {
            return step();
        }
        catch (Exception error) when (error is DataFormatException or InvalidContentException)
        {
            Add(error.Message.Split('\n'));
            return default;
        }
    }

    public void Try(Action step) => Try(() =>
    {
        step();
        return true;
    });

    /// <exception cref="InvalidContentException">There are errors.</exception>
    public void Throw()
    {
        if (errors.Count > 0)
            throw new InvalidContentException(errors);
    }
}
