/*
 * Picks a HeroAI subclass by script name and hands it out only once its Init has accepted the
 * unit; otherwise the caller gets null.
 */
using Engine;

namespace GameHost;

/// <summary>Creates the <see cref="HeroAI"/> of a unit from its AI script name.</summary>
public sealed class HeroAIFactory
{
    public static HeroAIFactory Inst { get; } = new();

    public HeroAI? CreateAI(CUnit? unit, string? script)
    {
        // The match is exact, case included: null or an unlisted name such as "chackbuteer" yields
        // a plain HeroAI, not an error.
        var ai = script switch
        {
            "CGoldenSwordman" => new HeroAIGoldenSwordman(),
            "CHackbuteer" => new HeroAIHackbuteer(),
            _ => new HeroAI(),
        };
        if (ai.Init(unit))
            return ai;
        Log.Error($"HeroAIFactory CreateAI error! UID=0,AIScript={script}");
        return null;
    }
}

public sealed class HeroAIGoldenSwordman : HeroAI;

public sealed class HeroAIHackbuteer : HeroAI;
