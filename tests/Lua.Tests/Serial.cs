// One game runs at a time in a process, so the tests of an assembly run one after another.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
