/*
 * Holds the strings that a record carries under the key "analysisType".
 */
namespace Vrk;

/// <summary>Values of <see cref="GAOtherInfo.LoginType"/>.</summary>
public static class GALoginType
{
    public const string Login = "login";
    public const string Logout = "logout";
    public const string Register = "register";
}
