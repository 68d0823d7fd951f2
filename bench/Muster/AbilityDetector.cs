using Engine;

namespace Bench;

/// <summary>
/// Finds out which abilities have an effect. Battles with the same seed are identical, so an ability has an effect exactly if the battle
/// changes when the ability is disabled. The game rules need no instrumentation for this.
/// </summary>
/// <param name="disable">Disables what is tested until the result is disposed; by default the whole effect of an ability.</param>
internal sealed class AbilityDetector(TestBattle game, Ability[] abilities, Func<Ability, IDisposable>? disable = null)
{
    private const int StepsPerSample = 25;
    private const int MaxSamples = (int)(300 / Time.FixedStep / StepsPerSample);

    public Ability[] Abilities => abilities;

    public List<Ability> WithoutEffect { get; } = [.. abilities];

    /// <summary>Logged errors, and battles that did not end or were not reproducible.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Runs the loaded battle to its end.</summary>
    /// <returns>The battle's digests, for <see cref="FindActiveAbilities"/>.</returns>
    public List<int> Fight(int seed)
    {
        var digests = RunDigests(seed).ToList();
        if (!game.Logic.IsOverFight)
            Errors.Add($"The battle with the seed {seed} did not end.");
        return digests;
    }

    /// <summary>Repeats the battle without each ability that has had no effect so far, until its digests differ.</summary>
    public void FindActiveAbilities(List<int> digests, int seed)
    {
        if (WithoutEffect.Count > 0 && !IsReproducible(digests, seed))
            Errors.Add($"The battle with the seed {seed} was different the second time.");
        else
            WithoutEffect.RemoveAll(HasEffect);

        bool HasEffect(Ability ability)
        {
            using var disabled = disable?.Invoke(ability) ?? new DisabledAbility(ability);
            return !IsReproducible(digests, seed);
        }
    }

    /// <summary>
    /// Runs the loaded battle once with each ability. An ability has no effect if the battle is the same as with the previous one.
    /// </summary>
    public void Compare(int seed, Action<Ability> apply)
    {
        List<int>? before = null;
        foreach (var ability in abilities)
        {
            game.Restart();
            apply(ability);
            var digests = Fight(seed);
            if (before is null || !digests.SequenceEqual(before))
                WithoutEffect.Remove(ability);
            before = digests;
        }
    }

    public void ExitBattle()
    {
        game.Leave();
        Errors.AddRange(game.TakeErrors().Distinct());
    }

    private bool IsReproducible(List<int> digests, int seed)
    {
        game.Restart();
        return RunDigests(seed).SequenceEqual(digests);
    }

    /// <summary>
    /// Runs the loaded battle for as long as the caller enumerates, and returns a digest of it twice a second. Health below 0 counts as 0,
    /// since excess damage makes no difference.
    /// </summary>
    private IEnumerable<int> RunDigests(int seed)
    {
        game.Fight(seed).Logic.SetAutoSkill(true);
        for (var sample = 0; sample < MaxSamples && !game.Logic.IsOverFight; sample++)
        {
            for (var step = 0; step < StepsPerSample && !game.Logic.IsOverFight; step++)
                game.Steps(1);
            yield return game.Director.TroopObjDic.Values.SelectMany(troop => troop.UnitsMap.Values)
                .Aggregate(0, (digest, soldier) => HashCode.Combine(digest, soldier.Position, Math.Max(0, soldier.CurHp)));
        }
    }
}
