using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Applies an effect unit to its target and chains on through the target's camp, all in one step. The further units receive only the
/// follow-up effect units.
/// </summary>
internal sealed class ChainLightningAbility : UnitAbility
{
    private const float BoltTime = 0.5f;

    private readonly List<CUnit> chain = [];
    private readonly Dictionary<uint, CUnit> inReach = [];

    private TemporaryVisualEffectPlayer Bolts => field ??= new TemporaryVisualEffectPlayer(Unit);

    public void Throw(in SkillDeliveryRequest request) => Unit.StartRoutine(Throwing(request));

    protected internal override void OnClean() => Bolts.StopAll();

    private IEnumerator Throwing(SkillDeliveryRequest request)
    {
        var effect = request.Effect;
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        if (request.Target.Unit is not { } target || target.UnitIsDead())
            yield break;
        chain.Add(target);
        while (chain.Count <= effect.Acount && FindNextUnit(effect.GetRadius()) is { } link)
            chain.Add(link);
        Unit.Apply(effect, target, target.Position, request.Index);
        for (var i = 1; i < chain.Count; i++)
            Leap(chain[i - 1], chain[i], request);
        chain.Clear();
    }

    /// <summary>
    /// Returns the next unit of the chain: the first one of the target's camp that the grid finds within the radius of the last one, not
    /// the nearest. Skips units that are already in the chain, but not dead ones. Null ends the chain.
    /// </summary>
    private CUnit? FindNextUnit(float radius)
    {
        var last = chain[^1];
        inReach.Clear();
        Unit.BFLogic.CollectRound(last.Position.X, last.Position.Z, radius, inReach, last.m_camp);
        foreach (var other in inReach.Values)
        {
            if (other != Unit && !chain.Contains(other))
                return other;
        }
        return null;
    }

    private void Leap(CUnit from, CUnit to, in SkillDeliveryRequest request)
    {
        if (!Unit.m_skipStatus)
            Bolts.Link(request.Effect._modeName, BoltTime, from, to);
        foreach (var followUp in request.Effect._uidExtData.AsSpanOrEmpty())
        {
            if (to.m_camp == Unit.m_camp)
                Log.Info("same camp ------------");
            Unit.Apply(followUp, to, to.Position, request.Index);
        }
    }
}
