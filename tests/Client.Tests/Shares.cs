using Xunit;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer(nameof(Shares), "Client.Tests")]

/// <summary>
/// Lets ./test divide the test classes among several processes: with TEST_SHARE=2/5 this one runs the second of every five.
/// </summary>
public sealed class Shares : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> all)
    {
        var share = (Environment.GetEnvironmentVariable("TEST_SHARE") ?? "1/1").Split('/').Select(int.Parse).ToArray();
        return all.OrderBy(tests => tests.DisplayName, StringComparer.Ordinal).Where((_, i) => i % share[1] == share[0] - 1);
    }
}
