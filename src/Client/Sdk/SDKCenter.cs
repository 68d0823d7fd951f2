/*
 * Gives static access to one shared set of service wrappers. The getters go through GetInstance,
 * and the field initialisers construct the wrappers together, so asking for any one service also
 * registers the native callbacks of Account and GameVoice and the error hooks of BugReport.
 */
using Engine;

namespace Vrk;

/// <summary>Owns the wrappers of the platform's services. All are created on first use of any of them.</summary>
public sealed class SDKCenter
{
    private static readonly PerGame<SDKCenter> Current = new(() => new SDKCenter());

    private readonly Account account = new();
    private readonly Purchase purchase = new();
    /// <summary>
    /// Not readonly, unlike the other services, because SetGameAnalysis can replace it.
    /// </summary>
    private GameAnalysis gameAnalysis = new();
    private readonly Push push = new();
    private readonly Share share = new();
    private readonly BugReport bugReport = new();
    private readonly GameVoice gameVoice = new();
    private readonly Device device = new();

    private SDKCenter() { }

    public static SDKCenter GetInstance() => Current.Value;

    public static Account GetAccount() => GetInstance().account;

    public static Purchase GetPurchase() => GetInstance().purchase;

    public static GameAnalysis GetGameAnalysis() => GetInstance().gameAnalysis;

    public static Push GetPush() => GetInstance().push;

    public static Share GetShare() => GetInstance().share;

    public static BugReport GetBugReport() => GetInstance().bugReport;

    public static GameVoice GetGameVoice() => GetInstance().gameVoice;

    public static Device GetDevice() => GetInstance().device;

    /// <summary>
    /// Affects later GetGameAnalysis calls only; a reference obtained earlier still points to the
    /// previous object.
    /// </summary>
    public static void SetGameAnalysis(GameAnalysis gameAnalysis) => GetInstance().gameAnalysis = gameAnalysis;
}
