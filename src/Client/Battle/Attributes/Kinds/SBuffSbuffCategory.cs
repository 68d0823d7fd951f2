namespace GameHost;

/// <summary>Whether an effect is beneficial or harmful.</summary>
public enum SBuffSbuffCategory
{
    SbuffCategory_Nothing = 0,
    SbuffCategory_Assist = 1,
    SbuffCategory_Harm = 2,
}
