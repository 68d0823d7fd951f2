using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The twelve deployment slots of each side, on which its troops stand before the fight. A missing slot counts as unrotated at the origin.
/// </summary>
/// <param name="own">Parent of the player's slots.</param>
/// <param name="enemy">Parent of the enemy's slots.</param>
public sealed class DeploymentSlots(SceneObject? own, SceneObject? enemy)
{
    public const int Count = 12;

    private const string Prefix = "embattleFrame_";

    /// <summary>Name that means "no slot".</summary>
    public const string EmbattleFrame_Null = Prefix + "00";

    /// <summary>State of the player's deployment slots: the troops on them, and the slots' looks.</summary>
    public DeploymentSlotBoard Board { get; } = new(own);

    public static string NameOf(int slot) => $"{Prefix}{slot:00}";

    public static int SlotOf(string name) => FieldValueParser.Int(name.Replace(Prefix, ""));

    public void Show(bool isShown)
    {
        own?.Active = isShown;
        enemy?.Active = isShown;
    }

    /// <summary>Moves the deployment slots to the positions of a layout. Slots that are not part of it stay where they are.</summary>
    public void ApplyLayout(MilitaryDeployment layout)
    {
        foreach (var (number, spot) in layout.MilitaryDeployment_KidDic)
            if ((number <= Count ? enemy?.Child(NameOf(number)) : own?.Child(NameOf(number - Count))) is { } slot)
                spot.Place(slot);
    }

    public Vector3 PositionOf(int camp, string name) => Find(camp, name)?.Position ?? Vector3.Zero;

    /// <summary>Returns the rotation in which the troops of a side look towards the enemy.</summary>
    public Quaternion FacingOf(int camp) => ((camp == (int)Camp.Enemy ? enemy : null) ?? own)?.Rotation ?? Quaternion.Identity;

    /// <summary>
    /// Returns the rotation of a troop on a deployment slot: that of its side, plus the slot's own rotation around the vertical axis.
    /// </summary>
    public Quaternion FacingOf(int camp, int slot)
    {
        var turn = Find(camp, NameOf(slot))?.LocalEulerAngles.Y ?? 0f;
        return RotationMath.FromEuler(RotationMath.ToEuler(FacingOf(camp)) + new Vector3(0f, turn, 0f));
    }

    private SceneObject? Find(int camp, string name) =>
        own is null || enemy is null ? null : (camp == (int)Camp.Self ? own : enemy).Child(name);
}
