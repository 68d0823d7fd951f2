using Engine;

namespace Bench;

/// <summary>
/// Finds out which abilities take effect. A battle with the same seed goes the same way, so an ability has done so exactly if the
/// battle goes another way with that ability muted. Nothing in the rules has to tell of it.
/// </summary>
/// <param name="mute">Takes away what is listened for; usually the whole effect of an ability.</param>
internal sealed class AbilityDetector(TestBattle game, Ability[] abilities, Func<Ability, IDisposable>? mute = null)
{
    private const int StepsPerSample = 25;
    private const int MaxSamples = (int)(300 / Time.FixedStep / StepsPerSample);

    public Ability[] Abilities => abilities;

    public List<Ability> WithoutEffect { get; } = [.. abilities];

    /// <summary>Logged errors, and battles that did not end or did not repeat themselves.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Fights the loaded battle to its end.</summary>
    /// <returns>Its course, for <see cref="FindActiveAbilities"/>.</returns>
    public List<int> Fight(int seed)
    {
        var course = RunDigests(seed).ToList();
        if (!game.Logic.IsOverFight)
            Errors.Add($"The battle with the seed {seed} does not end.");
        return course;
    }

    /// <summary>Fights the battle again without each ability that has been silent so far, until it leaves its course.</summary>
    public void FindActiveAbilities(List<int> course, int seed)
    {
        if (WithoutEffect.Count > 0 && !IsReproducible(course, seed))
            Errors.Add($"The battle with the seed {seed} has gone another way the second time.");
        else
            WithoutEffect.RemoveAll(IsMissed);

        bool IsMissed(Ability ability)
        {
            using var muted = mute?.Invoke(ability) ?? new DisabledAbility(ability);
            return !IsReproducible(course, seed);
        }
    }

    /// <summary>Fights the loaded battle once with each ability. Silent are those with which it goes as with the one before.</summary>
    public void Compare(int seed, Action<Ability> bring)
    {
        List<int>? before = null;
        foreach (var ability in abilities)
        {
            game.Restart();
            bring(ability);
            var course = Fight(seed);
            if (before is null || !course.SequenceEqual(before))
                WithoutEffect.Remove(ability);
            before = course;
        }
    }

    public void ExitBattle()
    {
        game.Leave();
        Errors.AddRange(game.TakeErrors().Distinct());
    }

    private bool IsReproducible(List<int> course, int seed)
    {
        game.Restart();
        return RunDigests(seed).SequenceEqual(course);
    }

    /// <summary>
    /// Fights the loaded battle for as long as somebody asks, and gives a digest of it twice a second. A hit can take more than a soldier
    /// has; how much more makes no difference.
    /// </summary>
    private IEnumerable<int> RunDigests(int seed)
    {
        game.Fight(seed).Logic.SetAutoSkill(true);
        for (var look = 0; look < MaxSamples && !game.Logic.IsOverFight; look++)
        {
            for (var step = 0; step < StepsPerSample && !game.Logic.IsOverFight; step++)
                game.Steps(1);
            yield return game.Director.TroopObjDic.Values.SelectMany(troop => troop.UnitsMap.Values)
                .Aggregate(0, (digest, soldier) => HashCode.Combine(digest, soldier.Position, Math.Max(0, soldier.CurHp)));
        }
    }
}
