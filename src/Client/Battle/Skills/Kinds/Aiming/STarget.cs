namespace GameHost;

/// <summary>The point at which an effect unit is aimed.</summary>
public enum STarget
{
    Self = 1,
    Other = 2,
    Target = 3,
    Custom = 4,
}
