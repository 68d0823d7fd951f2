namespace GameHost;

/// <summary>What takes the key of an effect, for the scripts, who may give a name or nil in its place.</summary>
public sealed partial class AttributeManager
{
    public void SetAtk_Speed_Ext_Key(string? value) => SetAtk_Speed_Ext_Key(EffectKey.Named(value));
    public void UpdateAtk_Speed_Ext_Key(string? value) => SetAtk_Speed_Ext_Key(value);
    public void UpdateShieldRealDic(string? key, int value) => UpdateShieldRealDic(EffectKey.Named(key), value);
    public void DeleteShieldRealDicByKey(string? key) => DeleteShieldRealDicByKey(EffectKey.Named(key));
}
