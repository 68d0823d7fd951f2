namespace GameHost;

/// <summary>Nodes of a soldier's model to which effects are attached.</summary>
public static class EffectName
{
    public const string Bip = "Bip";
    public const string Particle_View = Bip + "/Particle_View";

    /// <summary>Its children are visible only while a buff needs them.</summary>
    public const string Particle_View_Buff = Bip + "/Particle_View_Buff";

    /// <summary>Bind points to which effects on a model are attached, each with the path of its node below Particle_View.</summary>
    internal static readonly (ROLE_EFFECT_BIND Bind, string Path)[] Binds =
    [
        (ROLE_EFFECT_BIND.Foot, "Foot_Bind"),
        (ROLE_EFFECT_BIND.Body, "Body_Bind"),
        (ROLE_EFFECT_BIND.Head, "Head_Bind"),
        (ROLE_EFFECT_BIND.WeaponRight, "WeaponRight_Bind/Weapon_Bind"),
        (ROLE_EFFECT_BIND.WeaponLeft, "WeaponLeft_Bind/Weapon_Bind"),
        (ROLE_EFFECT_BIND.Hit, "Hit_Bind"),
        (ROLE_EFFECT_BIND.Mouth, "Mouth_Bind"),
        (ROLE_EFFECT_BIND.HandRight, "HandRight_Bind"),
        (ROLE_EFFECT_BIND.HandLeft, "HandLeft_Bind"),
        (ROLE_EFFECT_BIND.WeaponMid, "WeaponMid_Bind/Weapon_Bind"),
        (ROLE_EFFECT_BIND.FXweaponLeft, "FXweaponLeft_Bind"),
        (ROLE_EFFECT_BIND.FXweaponRight, "FXweaponRight_Bind"),
        (ROLE_EFFECT_BIND.WeaponPoint, "FX_fireball_Bind"),
    ];
}
