/*
 * Keeps the soldier's references to his effects, talk controller and material controllers. Code
 * that uses them must cope with their absence, as RemoveSuppressStatus does when it refreshes a
 * landing effect through a null-conditional call. Apart from the getter of the effect manager, the
 * methods here throw NotImplementedException, and the virtual ones can be overridden by a unit
 * type.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What he tells his bar, effects, sounds and tint. Any of them may be missing, and the battle comes out the same.</summary>
public partial class CUnit
{
    /// <summary>
    /// DestroyComponents destroys this component along with the soldier's others, so a reference
    /// kept elsewhere must not outlive his removal from the figure.
    /// </summary>
    public EffectManager? m_EffectManager;
    public UITalkController? mCurUITalkController;
    /// <summary>
    /// Starts as an empty array, not null, so a loop over it simply does nothing until it is
    /// filled.
    /// </summary>
    public UnitMaterialsController[] mUnitMaterialsControllers = [];

    /// <summary>
    /// Returns the field as it is, so the caller has to handle null.
    /// </summary>
    public EffectManager? GetEffectManager() => m_EffectManager;

    public UIPanelManager? GetUIPanelManager() => throw new NotImplementedException();

    public ShaderColorController? GetShaderColorController() => throw new NotImplementedException();

    public UnitSoundManager? GetUnitSoundManager() => throw new NotImplementedException();

    public SceneObject? GetBind(ROLE_EFFECT_BIND nBindValue) => throw new NotImplementedException();

    public virtual void SetHpSliderComponnet(string name) => throw new NotImplementedException();

    public virtual void SetSkip(bool nSkip) => throw new NotImplementedException();

    public virtual bool SetHiddeUnit() => throw new NotImplementedException();

    public bool SetMoraleColorChange(int value) => throw new NotImplementedException();

    public virtual void PlaySkill_TakeHand_Course(
        CUnit? unit, Vector3 targetPositon, STarget _target, string? nameStr, BattleSkillInfo battleSkillInfo, float delay) =>
        throw new NotImplementedException();

    public virtual void ShowRage(BattleFightInfo_Attribute attributeInfo) => throw new NotImplementedException();

    public void SetSkillName(BattleSequenceSkillInfo? skillInfo, float delay) => throw new NotImplementedException();

    public virtual void OnSkillName(AnimationEvent sent) => throw new NotImplementedException();

    public virtual void OnShakeCallBack(AnimationEvent sent) => throw new NotImplementedException();
}
