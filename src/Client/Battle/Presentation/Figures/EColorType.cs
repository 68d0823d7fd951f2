namespace GameHost;

/// <summary>Reasons for tinting a soldier. A higher value has priority.</summary>
public enum EColorType
{
    ENoneColor = 0,
    EHitColor = 1,
    EMoraleUpColor = 2,
    EMoraleDownColor = 3,
    EUseSkill1Color = 4,
    EUseSkill2Color = 5,
    EUseSkill3Color = 6,
    EPoisonColor = 7,
    EFrozenColor = 8,
    EDeadColor = 9,
    ETypeCount = 10,
}
