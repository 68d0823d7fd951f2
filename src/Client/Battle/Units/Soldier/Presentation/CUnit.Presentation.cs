using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The soldier's HP bar, effects, sounds and tint. Each of them can be missing.</summary>
public partial class CUnit
{
    public EffectManager? m_EffectManager;
    public UITalkController? mCurUITalkController;
    public UnitMaterialsController[] mUnitMaterialsControllers = [];

    private UIPanelManager? uiPanelManager;
    private ShaderColorController? tint;
    private UnitSoundManager? sounds;

    public EffectManager? GetEffectManager() => m_EffectManager;

    public UIPanelManager? GetUIPanelManager() => uiPanelManager;

    public ShaderColorController? GetShaderColorController() => tint;

    public UnitSoundManager? GetUnitSoundManager() => sounds;

    public SceneObject? GetBind(ROLE_EFFECT_BIND nBindValue) => m_EffectManager?.GetBindTransform((int)nBindValue);

    /// <summary>Attaches the soldier's own HP bar or, if it has none, one made from the template with this name.</summary>
    public void SetHpSliderComponnet(string name) => AttachBar(Owner.Get<HpSliderPanel>(), name);

    /// <summary>Hides the soldier. False is ignored: skipping lasts until the soldier's life or the battle ends.</summary>
    public void SetSkip(bool nSkip)
    {
        if (!nSkip)
            return;
        m_skipStatus = true;
        Vanish();
    }

    public virtual bool SetHiddeUnit()
    {
        Vanish();
        return true;
    }

    /// <summary>Shows a change of morale. Only leaders of the two lowest ranks show that of their troop.</summary>
    public bool SetMoraleColorChange(int value)
    {
        if ((MilitaryRank)m_leader is not (MilitaryRank.Platoon or MilitaryRank.CompanyCommander))
            return false;
        tint?.SetColorChange(value >= 1 ? EColorType.EMoraleUpColor : EColorType.EMoraleDownColor);
        return true;
    }

    public void PlaySkill_TakeHand_Course(
        CUnit? unit, Vector3 targetPositon, STarget _target, string? nameStr, BattleSkillInfo battleSkillInfo, float delay) =>
        m_EffectManager?.PlayEffect(unit, targetPositon, _target, nameStr, battleSkillInfo, delay);

    /// <summary>
    /// Lets scripts show the soldier's rage while the effect lasts. The script host runs the timer, because the soldier and the wave may be
    /// gone when it ends.
    /// </summary>
    public void ShowRage(BattleFightInfo_Attribute attributeInfo)
    {
        Util.CallMethod("GlobalFunc", "ShowRage");
        InstanceManager.Lua.StartRoutine(HideRageIE(attributeInfo._time));
    }

    protected void ApplyCampColours()
    {
        foreach (var materials in mUnitMaterialsControllers)
        {
            if (m_camp == CampIds.Enemy)
                materials.ChangeCampMaterials();
            else
                materials.SetDefaultMaterials();
        }
    }

    private static IEnumerator HideRageIE(float delay)
    {
        yield return Wait.Seconds(delay);
        Util.CallMethod("GlobalFunc", "HideRage");
    }

    private void SetUpPresentation()
    {
        if (m_battleManager.m_modeOfOperation == (int)SceneName.Battle)
        {
            m_EffectManager = Owner.GetOrAdd<EffectManager>();
            m_EffectManager.init();
        }
        ApplyCampColours();
        tint = Owner.Get<ShaderColorController>();
        tint?.Clear();
    }

    private void StripPresentation()
    {
        m_EffectManager?.StopAllEffect();
        sounds?.UnInitSoundData();
        if (Owner.Get<HpSliderPanel>() is null)
            Game.Current.Objects.Destroy(Owner.Child("HpSlider(Clone)"));
    }

    /// <summary>Removes the soldier's speech bubble, which the next soldier with this figure must not inherit.</summary>
    private void RemoveSpeechBubble()
    {
        Game.Current.Objects.Destroy(mCurUITalkController?.Owner);
        mCurUITalkController = null;
    }

    private void AttachBar(HpSliderPanel? own, string template)
    {
        uiPanelManager = Owner.GetOrAdd<UIPanelManager>();
        if (m_skipStatus)
            return;
        if (own is null)
            uiPanelManager.SetHpSliderComponnet(template, this);
        else
            uiPanelManager.SetHpSliderComponnet(own, this);
        uiPanelManager.UpdateUiPanel((float)CurHp / Math.Max(1, MaxHp) * 100f, m_leader, m_skipStatus);
    }

    private void EndSkip()
    {
        if (!m_skipStatus)
            return;
        m_skipStatus = false;
        Appear();
    }

    private void Appear()
    {
        SetSkinnedMeshRenderer(!m_skipStatus);
        Attributes.Hideshadow(m_skipStatus);
        if (m_leader > 0)
            uiPanelManager?.ShowUiPanel(m_skipStatus);
    }

    private void Vanish()
    {
        SetSkinnedMeshRenderer(false);
        Attributes.Hideshadow(true);
        uiPanelManager?.HideUiPanel(0f);
        StopSounds();
    }

    private void StopSounds()
    {
        m_EffectManager?.StopAllEffect();
        sounds?.OnAnimatorSoundStop3D();
    }
}
