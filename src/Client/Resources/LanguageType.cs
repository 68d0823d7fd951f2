/*
 * Languages that resources can be in; the version record stores one as curLanguage and starts with
 * Zh_cn.
 */
namespace ResManager;

public enum LanguageType
{
    None = 0,
    Zh_cn = 1,
    En = 2,
    Vietnam = 3,
    Arab = 4,
    Spain = 5,
    Germany = 6,
    France = 7,
    Russia = 8,
    CN_HK = 9,
    Lan1 = 10,
    Lan2 = 11,
    Lan3 = 12,
    Lan4 = 13,
    Lan5 = 14,
    Lan6 = 15,
    Lan7 = 16,
    Lan8 = 17,
    Lan9 = 18,
    Lan10 = 19,
}
