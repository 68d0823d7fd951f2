namespace GameHost;

/// <summary>Whether an effect helps or harms.</summary>
public enum SBuffSbuffCategory
{
    SbuffCategory_Nothing = 0,
    SbuffCategory_Assist = 1,
    SbuffCategory_Harm = 2,
}
