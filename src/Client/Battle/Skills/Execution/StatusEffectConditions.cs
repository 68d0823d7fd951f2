using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Tests whether an attribute entry applies to a hit. Random tests come late: if another fails, no number is drawn.</summary>
internal static class StatusEffectConditions
{
    /// <summary>
    /// Value of the fields <c>_needMainTarget</c> and <c>_needSender</c> of an attribute entry: the receiver of the hit must be its main
    /// target or its sender, respectively.
    /// </summary>
    private const int Required = 1;

    /// <summary>
    /// Value of the fields <c>_needMainTarget</c> and <c>_needSender</c> of an attribute entry: the receiver of the hit must not be its
    /// main target or its sender, respectively.
    /// </summary>
    private const int Forbidden = 2;

    /// <summary>
    /// Whether all conditions of an attribute entry hold for a hit on the receiver. The caller must multiply the entry's values by
    /// <paramref name="factor"/>: 1 or, if the entry says so, the number of stacks of the marker that it requires. All entries of a list
    /// get the same random number, so that those with separate ranges exclude each other.
    /// </summary>
    public static bool AreMet(SattributeData entry, in SkillEffectContext context, CUnit receiver, int sharedRoll, out int factor)
    {
        var (sender, effect) = (context.Caster.Unit, context.Effect);
        var judged = (ConditionTarget)entry._conditionTarget switch
        {
            ConditionTarget.BUF => null,
            ConditionTarget.ATK => sender,
            _ => receiver,
        };
        factor = 1;
        return BothHaveMarkers(entry, sender, receiver)
            && (judged is null || (HasMarkers(entry, judged, ref factor) && HasBuffs(entry, judged.GetBufferManager())))
            && (entry._conditionUid == 0 || entry._conditionUid == effect._uid)
            && Matches(entry._needMainTarget, receiver.uID == effect._mainTargetUnitId)
            && Matches(entry._needSender, receiver == sender)
            && (entry._conditionCount == 0 || entry._conditionCount == effect._targetCount)
            && (entry._probability == 0f || entry._probability * 100f >= Util.Random(0, 100))
            && (!IsRollWindow(entry._randomMin, entry._randomMax) || (entry._randomMin <= sharedRoll && sharedRoll < entry._randomMax))
            && (!IsRollWindow(entry._minAngle, entry._maxAngle) || AreAtAngle(entry, sender, receiver, effect._offsetAngle));
    }

    /// <summary>Tests the angle between sender and target: 0 when they face each other, 180 when the sender attacks from behind.</summary>
    public static bool IsConditionAngle(Quaternion sender, Quaternion target, float min, float max, float offset)
    {
        if (offset != 0f)
            sender = RotationMath.FromEuler(RotationMath.ToEuler(sender) + Vector3.UnitY * offset);
        var angle = MathF.Abs(RotationMath.AngleBetween(target, sender) - 180f);
        return min <= angle && angle <= max;
    }

    private static bool BothHaveMarkers(SattributeData entry, CUnit? sender, CUnit receiver) =>
        sender is null || entry._sNeedIdentifiers == 0 || entry._rNeedIdentifiers == 0
        || (sender.IsHaveAttributeType(entry._sNeedIdentifiers) && receiver.IsHaveAttributeType(entry._rNeedIdentifiers));

    private static bool HasMarkers(SattributeData entry, CUnit unit, ref int factor)
    {
        if (entry._needNoIdentifiers != 0 && unit.IsHaveAttributeType(entry._needNoIdentifiers))
            return false;
        if (entry._needIdentifiers == 0)
            return true;
        if (!unit.IsHaveAttributeType(entry._needIdentifiers))
            return false;
        var stacks = unit.GetBufferManager().GetAttribute_Additive_Num(entry._needIdentifiers);
        if (entry._harmMultipleRateByLayers == 1)
            factor = stacks;
        return stacks >= entry._conditionLayers;
    }

    private static bool HasBuffs(SattributeData entry, BufferManager buffs) =>
        (entry._conditionBuffType == 0 || buffs.GetBuffType((SBuffType)entry._conditionBuffType))
        && (entry._conditionsBuffCategory == 0 || buffs.GetTargetSbuffCategory_Status((SBuffSbuffCategory)entry._conditionsBuffCategory));

    private static bool Matches(int requirement, bool fact) => requirement != (fact ? Forbidden : Required);

    private static bool IsRollWindow(float min, float max) => min != max && max != 0f;

    private static bool AreAtAngle(SattributeData entry, CUnit? sender, CUnit receiver, float offset) =>
        sender.IsAlive() && receiver.IsAlive()
        && IsConditionAngle(sender.Owner.Rotation, receiver.Owner.Rotation, entry._minAngle, entry._maxAngle, offset);
}
