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
        var created = sources.AsParallel().AsOrdered().Select(source => errors.Try(() => make(source), source as SourceFile)).ToArray();
        errors.Throw();
        return created!;
    }

    public void Add(IEnumerable<string> found)
    {
        lock (errors)
            errors.AddRange(found);
    }

    /// <summary>What a step gives, or its type's default if it reports errors.</summary>
    /// <param name="source">The file that the step reads. Any other exception of the step is reported as an error there.</param>
    public T? Try<T>(Func<T> step, SourceFile? source = null)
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
        catch (Exception error) when (source is not null)
        {
            Add([$"{source.Place}(1): a value in this file cannot be used ({error.GetType().Name}: {error.Message})"]);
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
