namespace GameHost;

/// <summary>What kind of objects a pool holds.</summary>
public enum EResPoolType { ECommon, EUnit, EEffectBattle, EEffectUI, EUnitShow, EMap }
