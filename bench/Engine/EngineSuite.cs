using System.Collections;
using Engine;

namespace Bench;

/// <summary>Cost of an almost empty step.</summary>
internal static class EngineSuite
{
    public static void Run()
    {
        EmptyStep();
        SteadyRoutines();
    }

    /// <summary>A step with 720 objects of ten components, six of them with an empty step hook.</summary>
    private static void EmptyStep()
    {
        using var game = new Game();
        for (var i = 0; i < 720; i++)
        {
            var soldier = new SceneObject("soldier");
            for (var c = 0; c < 6; c++)
                soldier.Add<StepCounter>();
            for (var c = 0; c < 4; c++)
                soldier.Add<IdleComponent>();
        }
        Measure.Milliseconds("empty_step_ms", () => game.RunSteps(1), runs: 500);
    }

    /// <summary>Bytes that a step allocates while 100 routines each wait for the next step.</summary>
    private static void SteadyRoutines()
    {
        using var game = new Game();
        var owner = new SceneObject("owner").Add<IdleComponent>();
        for (var i = 0; i < 100; i++)
            owner.StartRoutine(EachStep());
        Measure.Bytes("steady_bytes", () => game.RunSteps(1));
    }

    private static IEnumerator EachStep()
    {
        while (true)
            yield return Wait.NextStep;
    }

    private sealed class StepCounter : Component
    {
        protected override void OnFixedStep() { }
    }

    private sealed class IdleComponent : Component;
}
