/*
 * Limits HpThresholdCastAbility's casts: OnReset rearms OncePerWave but not OncePerLife, and
 * EveryTime is never spent.
 */
namespace GameHost;

public enum HpThresholdRepeatMode { OncePerLife, OncePerWave, EveryTime }
