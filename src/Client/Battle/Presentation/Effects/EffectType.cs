/*
 * Selects which effects EffectManager.StopAllEffectByType stops; it acts only on the state, body
 * and environment values.
 */
namespace GameHost;

public enum EffectType
{
    ENone = 0,
    EActionEventsEffect = 1,
    EMomentAnimator = 2,
    EParticaleAnimator = 3,
    EStateBuffEffect = 4,
    EBodyEffect = 5,
    EEnvironmentEffects = 6,
    EEarlyWarning = 7,
}
