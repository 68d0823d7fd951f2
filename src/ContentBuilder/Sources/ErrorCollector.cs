using Engine;

namespace ContentBuilder;

/// <summary>Collects the errors of build steps, which may run on any thread, to report them together.</summary>
internal sealed class ErrorCollector
{
    private readonly List<string> errors = [];

    /// <summary>Converts all sources in parallel and returns the results, or throws one exception with the errors of all sources.</summary>
    /// <exception cref="InvalidContentException">At least one source has errors.</exception>
    public static TMade[] ConvertAll<T, TMade>(IEnumerable<T> sources, Func<T, TMade> make)
    {
        var errors = new ErrorCollector();
        var created = sources.AsParallel().AsOrdered().Select(source => errors.Try(() => make(source), source as SourceFile)).ToArray();
        errors.ThrowIfAny();
        return created!;
    }

    public void Add(IEnumerable<string> found)
    {
        lock (errors)
            errors.AddRange(found);
    }

    /// <summary>
    /// Runs a build step and returns its result. If the step fails because of errors in the content,
    /// collects them and returns the default value.
    /// </summary>
    /// <param name="source">The file that the step reads. If given, any other exception is collected too, as an error in this file.</param>
    public T? Try<T>(Func<T> step, SourceFile? source = null)
    {
        try
        {
            return step();
        }
        catch (Exception error) when (error is DataFileFormatException or InvalidContentException)
        {
            Add(error.Message.Split('\n'));
            return default;
        }
        catch (Exception error) when (source is not null)
        {
            Add([$"{source.DisplayPath}(1): the builder cannot process this file ({error.GetType().Name}: {error.Message})"]);
            return default;
        }
    }

    public void Try(Action step) => Try(() =>
    {
        step();
        return true;
    });

    /// <summary>Throws one exception with all collected errors; does nothing if there are none.</summary>
    /// <exception cref="InvalidContentException">Errors were collected.</exception>
    public void ThrowIfAny()
    {
        if (errors.Count > 0)
            throw new InvalidContentException(errors);
    }
}
