/*
 * Measures a frame with 720 animated figures, first while no model counts as visible and then with
 * all of them marked as seen. Run sets each figure's state and times plain frames, and ShowFrame
 * adds the reading of the matrices. The unseen case must come first, as the mark is not taken
 * back.
 */
using Engine;

namespace Bench;

/// <summary>Cost of animating figures, per frame.</summary>
internal static class AnimationSuite
{
    private const int Running = 2;

    private static readonly string[] Kinds = ["footman", "archer", "firemage", "cavalry"];

    public static void Run()
    {
        var content = new FigureContent();
        using var game = new Game();
        // The four kinds take turns, which gives 180 figures of each.
        var figures = Enumerable.Range(0, 720).Select(i => content[Kinds[i % Kinds.Length]].Instantiate()).ToArray();
        foreach (var figure in figures)
            figure.Get<Animator>()!.SetInt("state", Running);
        Measure.Milliseconds("unseen_figures_ms", () => game.Frame(1 / 60.0), runs: 500);

        var models = figures.Select(f => f.Get<ModelRenderer>()!).ToArray();
        // Nothing is drawn here that would update this number, so the highest value keeps the
        // models visible in later frames.
        foreach (var model in models)
            model.LastVisibleFrame = long.MaxValue;
        Measure.Milliseconds("seen_figures_ms", () => ShowFrame(game, models), runs: 3000);
    }

    /// <summary>Reads the transform of every part, as drawing does.</summary>
    private static void ShowFrame(Game game, ModelRenderer[] models)
    {
        game.Frame(1 / 60.0);
        foreach (var model in models)
            for (var i = 0; i < model.Meshes.Count; i++)
                _ = model.Meshes[i].Node.WorldMatrix;
    }
}
