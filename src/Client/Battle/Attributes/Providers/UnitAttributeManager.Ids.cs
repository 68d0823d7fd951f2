/*
 * Names the slots of the two arrays in which the manager keeps a unit's values, one for integers
 * and one for strings. Each enum's Count sets its array's length, and the typed accessors cast a
 * member to its index.
 */
namespace GameHost;

public sealed partial class UnitAttributeManager
{
    /// <summary>Indices of numeric values. Those from <see cref="Count"/> on are reserved and have no storage.</summary>
    public enum Attribute
    {
        /// <summary>
        /// Numbering runs from UID = 0 without gaps, so inserting or removing a name shifts all
        /// later ones up to ATT_99.
        /// </summary>
        UID, TID, ModeId, Camp, GridIndexX, GridIndexY, MoveCollision, StopCollision, LifeTime, Type, Race, Leader, StanceMarker,
        Shield, Atk, MDef, MDefUpdate, Def, DefUpdate, AtkExt, Numbering, Radius, Height, Proportion, ArrvieDistance, AttackDistance,
        GuardDistance, Status, Action, Pause, MaxHp, CurHp, MaxMp, CurMp, SpeedAction, Speed, SpeedUpdate, MaxSpeed,
        AcceleratedTimeDelay, AcceleratedSpeed, AcceleratedSpeedMax, AcceleratedDir, HpReduce, HpAdd, AttackCount, HarmPhy, DodgeCount,
        DodgeWithLongDistanceWarrion, DodgeWithLongDistanceWarrionValue, SupportUnit, Binding, Impact, StrikeTofly, StrikeToflyIsUp,
        Dizziness, ParryValue, Parry, Deadly, DeadlyValue, DiscountHarm0, DiscountHarm1, StruckDownCount, Attract, ForbiddenMagic,
        LevitateStatus, MoveSpeedLevitate, Levitate, MoveHarmLevitate, MoveHeightLevitate, Assault, Jump, JumpSpeed, JumpTime,
        JumpHeigh, JumpA, JumpRiseTime,

        /// <summary>
        /// JumpRiseTime is 75, so each number here equals its index.
        /// </summary>
        ATT_76, ATT_77, ATT_78, ATT_79, ATT_80, ATT_81, ATT_82, ATT_83, ATT_84, ATT_85, ATT_86, ATT_87, ATT_88, ATT_89, ATT_90, ATT_91,
        ATT_92, ATT_93, ATT_94, ATT_95, ATT_96, ATT_97, ATT_98, ATT_99,

        /// <summary>
        /// Set explicitly: indices 100 to 199 have storage but no name.
        /// </summary>
        Count = 200,

        /// <summary>
        /// EXT_0 is 200, one past the last slot, so reading or writing it throws.
        /// </summary>
        EXT_0 = Count,
        EXT_1, EXT_2, EXT_3, EXT_4, EXT_5, EXT_6, EXT_7, EXT_8, EXT_9, EXT_10, EXT_11, EXT_12, EXT_13, EXT_14, EXT_15, EXT_16, EXT_17,
        EXT_18, EXT_19, EXT_20, EXT_21, EXT_22, EXT_23, EXT_24, EXT_25, EXT_26, EXT_27, EXT_28, EXT_29, EXT_30,
    }

    /// <summary>Indices of string values.</summary>
    public enum StringAttribute
    {
        Name, TID, ModeName, Camp, Script, Fetter,

        ATT_6, ATT_7, ATT_8, ATT_9, ATT_10, ATT_11, ATT_12, ATT_13, ATT_14, ATT_15, ATT_16, ATT_17, ATT_18, ATT_19,

        /// <summary>
        /// Follows ATT_19, so it is 20 and grows with each name added above.
        /// </summary>
        Count,
    }
}
