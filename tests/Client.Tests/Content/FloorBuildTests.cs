/*
 * Checks that floors which could not be played to the end fail the build with a message naming the
 * file and line. The tests start from one floor text and replace a piece of it, so the line
 * numbers in the expected errors are those of the constant Floor. An error about a node carries
 * the line on which the node begins, even if the wrong value is on the next one.
 */
using Xunit;

public sealed class FloorBuildTests : ContentFolder
{
    /// <summary>Two clearings, with a guard on the path between them.</summary>
    private const string Floor = """
        {
          "Name": ["One", "一"], "Start": [-15, 0], "Scene": {},
          "Land": { "Size": [64, 32], "Clearings": [{ "Width": 14, "Points": [[-15, 0]] }, { "Width": 14, "Points": [[15, 0]] },
            { "Width": 6, "Points": [[-15, 0], [15, 0]] }] },
          "Nodes": [
            { "Id": 1, "Kind": "Monster", "At": [0, 0], "Radius": 4, "Figure": "wolf", "Name": ["W", "狼"],
              "Battle": "wolves", "RequiredNode": 0 },
            { "Id": 2, "Kind": "Box", "At": [15, 0] },
          ],
          "Duties": [{ "Id": 1, "Name": ["Do", "做"], "Goals": [2] }],
        }
        """;

    /// <summary>
    /// Replaces the end of node 2 and adds a gate behind it without a line break, so the numbers of
    /// the lines below stay the same.
    /// </summary>
    private const string AnotherGate = "\"At\": [15, 0] }, { \"Id\": 3, \"Kind\": \"GateUp\", \"At\": [18, 4] },";

    /// <summary>
    /// Replacing "wolves" by itself leaves the floor unchanged: it is invalid as it stands, because
    /// the model of the wolf is missing. The other errors must therefore come first in the message.
    /// A node that requires node 2 blocks itself here, since the guard stands on the path to it.
    /// </summary>
    [Theory]
    [InlineData("\"At\": [15, 0]", "\"At\": [15, 14]", "(8): node 2 cannot be reached")]
    [InlineData("\"RequiredNode\": 0", "\"RequiredNode\": 2", "(6): node 1 cannot be reached")]
    [InlineData("\"RequiredNode\": 0", "\"RequiredNode\": 9", "(6): node 1 refers to node 9")]
    [InlineData("\"Radius\": 4", "\"Radius\": 6", "(6): node 1 has a \"Radius\" with which")]
    [InlineData("Monster", "Boss", "(6): node 1 needs a gate or a portal")]
    [InlineData("wolves", "bears", "(6): node 1 refers to the battle \"bears\"")]
    [InlineData("\"At\": [15, 0] },", AnotherGate, "(8): node 3 leads to floor 2, which does not exist")]
    [InlineData("wolves", "wolves", "(6): there is no asset \"Model/Monster/wolf\"")]
    [InlineData("\"Goals\": [2]", "\"Goals\": [3]", "(10): duty 1 refers to node 3")]
    [InlineData("\"Goals\": [2]", "\"Goals\": [2], \"RequiredDuty\": 1", "(10): duty 1 cannot be finished")]
    [InlineData("\"wolf\"", "\"Dog\"", "(6): node 1 has the figure \"Dog\", which must be written \"dog\", like its file")]
    public void Unplayable_floors_are_rejected_with_their_line(string good, string bad, string error)
    {
        // The file name is in lower case, so the figure "Dog" differs from it in case alone.
        Write("resources/Model/Monster/dog.template", "{}");
        Write("floors/1.floor", Floor.Replace(good, bad));
        Write("lua/Campaign/Encounters.lua", "Encounters = {}\nEncounters.wolves = {}");
        Assert.StartsWith("content/floors/1.floor" + error, ErrorsOfBuild());
    }

    [Fact]
    public void Every_floor_needs_a_gate_and_gates_cannot_be_goals()
    {
        // Puts a 1 in front of the ids: nodes 1 and 2 become 11 and 12, and duty 1 becomes 11. The
        // goal has to follow, or it would refer to a node of the other floor.
        var second = Floor.Replace("\"Id\": ", "\"Id\": 1").Replace("[2]", "[12]");
        Write("lua/Campaign/Encounters.lua", "Encounters = {}\nEncounters.wolves = {}");
        Write("floors/1.floor", Floor);
        Write("floors/2.floor", second);
        Assert.StartsWith("content/floors/2.floor(1): floor 1 needs a \"GateUp\" that leads to this floor", ErrorsOfBuild());

        // With a gate up on floor 1, the first error is gone and the check of the goals can show.
        Write("floors/1.floor", Floor.Replace("\"At\": [15, 0] },", AnotherGate));
        // Node 12 becomes a gate while duty 11 still has it as its goal.
        Write("floors/2.floor", second.Replace("\"Box\"", "\"GateDown\""));
        Assert.StartsWith("content/floors/2.floor(10): duty 11 has a gate as a goal", ErrorsOfBuild());
    }
}
