/*
 * Runs the benchmark that the first argument names and returns the exit code. The word is looked
 * up among the first-run cases, then among the suites. The lambdas slice args only when their
 * suite runs, so building the table works without arguments.
 */
using Bench;

// Each suite prints its figures as lines "name value unit".
var suites = new Dictionary<string, Action>
{
    ["engine"] = (Action)EngineSuite.Run + GroundSuite.Run + MeleeSuite.Run + ScriptSuite.Run,
    ["battle"] = BattleSuite.Run,
    [MusterSuite.Name] = () => MusterSuite.Run(args[1..]),
    [JamsSuite.Name] = () => JamsSuite.Run(args[1..]),
    ["stage"] = StageSuite.Run,
    ["framework"] = FrameworkSuite.Run,
    ["figures"] = AnimationSuite.Run,
    ["data"] = DataSuite.Run,
    ["resources"] = ResourcesSuite.Run,
    ["definitions"] = DefinitionSuite.Run,
    ["interface"] = InterfaceSuite.Run,
    ["world"] = WorldSuite.Run,
    ["first"] = FirstSuite.Run,
    ["net"] = NetSuite.Run,
    ["launch"] = LaunchSuite.Run,
    [MonkeySuite.Name] = () => MonkeySuite.Run(args[1..]),
    [RoadSuite.Name] = () => RoadSuite.Run(args[1..]),
    [AdviceSuite.Name] = () => AdviceSuite.Run(args[1..]),
    [ViewSuite.Name] = () => ViewSuite.Run(args[1..]),
};

// Comes before the check of the argument count, so a case gets whatever follows its word.
if (args is [var word, ..] && FirstSuite.FirstRunCases.TryGetValue(word, out var first))
{
    first(args[1..]);
    return 0;
}

// Only these suites take further arguments.
if (args is not ([_]
        or [MusterSuite.Name or JamsSuite.Name or MonkeySuite.Name or RoadSuite.Name or AdviceSuite.Name or ViewSuite.Name, ..])
    || !suites.TryGetValue(args[0], out var run))
{
    // Reached without arguments, with an unknown word, or with extras such as "net 5", which fail
    // the pattern before the lookup.
    Console.Error.WriteLine($"usage: dotnet run -c Release --project bench -- ({string.Join(" | ", suites.Keys)})");
    return 2;
}
run();
return 0;
