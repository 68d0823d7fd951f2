using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The twelve frames of each side, on which its troops stand before the fight. A frame that is missing lies at zero, unturned.
/// </summary>
/// <param name="own">Holds the player's frames.</param>
/// <param name="enemy">Holds the enemy's.</param>
public sealed class DeploymentFrames(SceneObject? own, SceneObject? enemy)
{
    public const int Count = 12;

    private const string Prefix = "embattleFrame_";

    /// <summary>The name of no frame.</summary>
    public const string EmbattleFrame_Null = Prefix + "00";

    /// <summary>Who stands on the player's frames, and how they look.</summary>
    public DeploymentFrameTable Table { get; } = new(own);

    public static string NameOf(int slot) => $"{Prefix}{slot:00}";

    public static int SlotOf(string name) => RecordTextParser.Int(name.Replace(Prefix, ""));

    public void Show(bool isShown)
    {
        own?.Active = isShown;
        enemy?.Active = isShown;
    }

    /// <summary>A frame of which the layout says nothing stays where it is.</summary>
    public void Arrange(MilitaryDeployment layout)
    {
        foreach (var (number, spot) in layout.MilitaryDeployment_KidDic)
            if ((number <= Count ? enemy?.Child(NameOf(number)) : own?.Child(NameOf(number - Count))) is { } frame)
                spot.Place(frame);
    }

    public Vector3 PositionOf(int camp, string name) => Find(camp, name)?.Position ?? Vector3.Zero;

    /// <summary>Where a side looks.</summary>
    public Quaternion FacingOf(int camp) => ((camp == (int)Camp.Enemy ? enemy : null) ?? own)?.Rotation ?? Quaternion.Identity;

    /// <summary>Where the troop on a frame looks: the frame turns it to the right or left of its side.</summary>
    public Quaternion FacingOf(int camp, int slot)
    {
        var turn = Find(camp, NameOf(slot))?.LocalEulerAngles.Y ?? 0f;
        return EulerRotation.FromEuler(EulerRotation.ToEuler(FacingOf(camp)) + new Vector3(0f, turn, 0f));
    }

    private SceneObject? Find(int camp, string name) =>
        own is null || enemy is null ? null : (camp == (int)Camp.Self ? own : enemy).Child(name);
}
