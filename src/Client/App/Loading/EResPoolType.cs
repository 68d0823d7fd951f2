namespace GameHost;

/// <summary>The kind of objects in a pool.</summary>
public enum EResPoolType { ECommon, EUnit, EEffectBattle, EEffectUI, EUnitShow, EMap }
