using Xunit;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(TestSharding))]

/// <summary>
/// Lets ./test divide the test classes among several processes: with TEST_SHARE=2/5, this process runs the second of every five.
/// </summary>
public sealed class TestSharding : ITestCollectionOrderer
{
    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> all) where T : ITestCollection
    {
        var share = (Environment.GetEnvironmentVariable("TEST_SHARE") ?? "1/1").Split('/').Select(int.Parse).ToArray();
        return [.. all.OrderBy(tests => tests.TestCollectionDisplayName, StringComparer.Ordinal)
            .Where((_, i) => i % share[1] == share[0] - 1)];
    }
}
