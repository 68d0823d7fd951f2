/*
 * Gives each source of errors a negative base number, 1000 apart, which leaves room for codes
 * below it.
 */
namespace Vrk;

/// <summary>Source of an <see cref="Error"/>.</summary>
public static class ErrorDomain
{
    public const int Http = -1000;
    public const int Unzip = -2000;
    public const int Update = -3000;
    public const int RPC = -4000;
    public const int SDK = -5000;
    public const int File = -6000;
    public const int APK = -7000;
}
