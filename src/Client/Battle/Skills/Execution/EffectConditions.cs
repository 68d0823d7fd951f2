#pragma warning disable CS0649, CS0169, CS9113, CS0414
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Whether an attribute entry applies to one hit. The tests that draw come last, so that a refusal costs no draw.</summary>
internal static class EffectConditions
{
    // What an entry asks of the receiver's being the main target, or the sender.
    private const int MustBe = 1;
    private const int MustNotBe = 2;

    /// <param name="window">The roll that the entries of one list share: those with separate windows exclude each other.</param>
    /// <param name="layers">By how much the entry's values are multiplied.</param>
    public static bool Hold(SattributeData entry, in Delivery delivery, CUnit receiver, int window, out int layers) => throw new NotImplementedException();

    /// <summary>The angle is 0 between two who face each other, and 180 for a sender in the receiver's back.</summary>
    public static bool IsConditionAngle(Quaternion sender, Quaternion target, float min, float max, float offset)
    {
        if (offset != 0f)
            sender = Angles.FromEuler(Angles.ToEuler(sender) + Vector3.UnitY * offset);
        var angle = MathF.Abs(Angles.Between(target, sender) - 180f);
        return min <= angle && angle <= max;
    }

    private static bool BothAreMarked(SattributeData entry, CUnit? sender, CUnit receiver) =>
        sender is null || entry._sNeedIdentifiers == 0 || entry._rNeedIdentifiers == 0
        || (sender.IsHaveAttributeType(entry._sNeedIdentifiers) && receiver.IsHaveAttributeType(entry._rNeedIdentifiers));

    private static bool HasMarks(SattributeData entry, CUnit judged, ref int layers) => throw new NotImplementedException();

    private static bool HasBuffs(SattributeData entry, BufferManager buffs) => throw new NotImplementedException();

    private static bool Agrees(int need, bool fact) => need != (fact ? MustNotBe : MustBe);

    private static bool IsWindow(float min, float max) => min != max && max != 0f;

    private static bool StandAtAngle(SattributeData entry, CUnit? sender, CUnit receiver, float offset) =>
        sender.IsAlive() && receiver.IsAlive()
        && IsConditionAngle(sender.Owner.Rotation, receiver.Owner.Rotation, entry._minAngle, entry._maxAngle, offset);
}
