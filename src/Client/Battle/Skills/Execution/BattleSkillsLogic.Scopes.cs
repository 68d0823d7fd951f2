using System.Numerics;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Delivers a soldier's effect unit. Its scope determines where targets are searched and how they are hit.</summary>
public partial class BattleSkillsLogic
{
    /// <summary>
    /// Pool of dictionaries for the soldiers that a search finds. Several can be in use at once, because the delivery of one effect unit
    /// can trigger that of another.
    /// </summary>
    private readonly Stack<Units> unitMapPool = [];

    /// <summary>Delivers an effect unit immediately.</summary>
    /// <param name="mouseTarget">The soldier aimed at; null when only a point is aimed at.</param>
    /// <param name="nIndex">Index of the delivery within its cast, from 0.</param>
    /// <param name="extra">Attribute entries added to a harmful effect unit;
    /// only single targets and areas around the target get them.</param>
    public void Skill_Logic_IE(
        CUnit? mouseTarget, Vector3 point, BattleSkillInfo effect, CUnit sender, int nIndex = 0, List<SattributeData>? extra = null)
    {
        effect._mainTargetUnitId = mouseTarget?.uID ?? 0;
        var found = AcquireMap();
        Deliver(new SkillEffectContext(sender, effect, point, nIndex, extra), sender, mouseTarget, found);
        ReleaseMap(found);
    }

    private void Deliver(in SkillEffectContext context, CUnit sender, CUnit? target, Units found)
    {
        var effect = context.Effect;
        var summons = effect._impacts == (int)Impacts.Summon;
        var scope = (ScopeType)effect.Scope;
        switch (scope)
        {
            case ScopeType.Single or ScopeType.MultipleSingle when summons:
                SummonFunction_Unit(sender, target, effect, context.Point, ScriptOf(sender), context.Index);
                break;
            case ScopeType.Single or ScopeType.MultipleSingle when target is { IsDestroyed: false }:
                Single_Skill_Logic_IE(context, target);
                break;
            case ScopeType.Part or ScopeType.MultiplePart:
                var anchor = target == sender ? sender.Owner.Position : context.Point;
                CollectAround(anchor, context, sender, found);
                if (summons)
                    SummonAround(anchor, context, sender, target, found);
                else
                    Part_Skill_Logic_IE(context, target, found);
                break;
            case ScopeType.ChildSummon when summons:
                sender.GetChildSummonInfo(found, 0f);
                SummonFunction_EnergyBall_Part(sender, found, effect, context.Point, ScriptOf(sender), context.Index);
                break;
            case ScopeType.Behind or ScopeType.Sector or ScopeType.ChildSummon or ScopeType.SelfOffsetPosPart:
                CollectFromSender(scope, context, sender, found);
                // This scope is limited to the sender's own summons, so the target aimed at is dropped.
                Part_Skill_Logic_IE(context with { Extra = null }, scope == ScopeType.ChildSummon ? null : target, found);
                break;
            case ScopeType.FullField:
                FullField_Skill_Logic_IE(context with { Extra = null }, target);
                break;
            case ScopeType.Team when target is not null:
                AffectTroop(context with { Extra = null }, TroopOf(target));
                break;
            case ScopeType.HorizontalEmbattle or ScopeType.VerticalEmbattle or ScopeType.AroundEmbattle:
                GetEmbattleUnits(scope, found, sender);
                foreach (var unit in found.Values)
                    Single_Skill_Logic_IE(context with { Point = unit.Owner.Position }, unit);
                break;
        }
    }

    private void CollectAround(Vector3 point, in SkillEffectContext context, CUnit sender, Units found)
    {
        var effect = context.Effect;
        var camp = SetCollectCamp(effect, context.Caster.Camp);
        var anchor = (CollectionAnchors)effect._collectionAnchors;
        GetDestinationObjects(point, effect._rect, effect.GetRadius(), found, sender.Owner, camp, 0, anchor);
    }

    private void CollectFromSender(ScopeType scope, in SkillEffectContext context, CUnit sender, Units found)
    {
        var effect = context.Effect;
        if (scope == ScopeType.Behind)
            GetBehindDestinationObjects(context.Point, effect._rect, effect.GetRadius(), found, sender.Owner);
        else if (scope == ScopeType.Sector)
            CollectSector(context, sender, found);
        else if (scope == ScopeType.ChildSummon)
            sender.GetChildSummonInfo(found, 0f);
        else
            CollectAround(HeadingRelativePositions.SpawnPoint(sender.Owner, effect), context, sender, found);
    }

    /// <summary>
    /// Finds the soldiers in the effect unit's sector. Each delivery of a cast can have its own direction. A negative radius starts at the
    /// edge of the sender's body.
    /// </summary>
    private void CollectSector(in SkillEffectContext context, CUnit sender, Units found)
    {
        var effect = context.Effect;
        var offset = effect._offsetAngles is { Count: > 0 } angles ? angles[Math.Clamp(context.Index, 0, angles.Count - 1)] : 0f;
        var radius = effect.GetRadius();
        if (radius < 0f)
            radius = sender.m_collisionRadius - radius;
        var camp = SetCollectCamp(effect, context.Caster.Camp);
        GetSectorDestinationObjects(sender.Owner.Position, radius, found, sender.Owner, effect._sectorAngle, camp, offset);
    }

    /// <summary>
    /// Summons the objects of an effect unit for each soldier found in an area. Objects appear at
    /// the soldiers' positions, but projectiles of the type <see cref="MoveType.SuddenStrike"/>
    /// fly from each soldier to the target's head or, without a target, to the area's centre.
    /// </summary>
    private void SummonAround(Vector3 anchor, in SkillEffectContext context, CUnit sender, CUnit? target, Units found)
    {
        var effect = context.Effect;
        if (effect._summonedObjectData is not [{ _moveType: (int)MoveType.SuddenStrike }, ..])
        {
            SummonFunction_EnergyBall_Part(sender, found, effect, context.Point, ScriptOf(sender), context.Index);
            return;
        }
        sender.m_curTargetPos = anchor;
        var start = target?.GetBind(ROLE_EFFECT_BIND.Head)?.Position ?? anchor;
        foreach (var unit in found.Values)
            if (unit.IsAlive())
                SummonFunction_Unit(sender, unit, effect, start, ScriptOf(sender), context.Index);
    }

    internal CTroop? TroopOf(CUnit unit) => Battlefield.TroopObjDic.GetValueOrDefault(unit.tID);

    private static string? ScriptOf(CUnit unit) => unit.m_script;

    private Units AcquireMap() => unitMapPool.Count > 0 ? unitMapPool.Pop() : [];

    private void ReleaseMap(Units map)
    {
        map.Clear();
        unitMapPool.Push(map);
    }
}
