/*
 * Names codes that count down from the base number of their domain in ErrorDomain: the HTTP codes
 * start at -1000, the SDK codes at -5000.
 */
namespace Vrk;

/// <summary>Codes of an <see cref="Error"/> that the game defines itself.</summary>
public static class ErrorHttpCode
{
    public const int HttpBadUrl = -1000;
    public const int HttpTimeout = -1001;
    public const int HttpUnsupportURL = -1002;
    public const int HttpCannotFindHost = -1003;
    public const int HttpCannotConnectToHost = -1004;
    public const int HttpNetworkConnectionLost = -1005;
    public const int HttpDNSLookupFailed = -1006;
    public const int HttpCannotParseResponse = -1017;
    public const int HttpSecureConnectionFailed = -1200;
    public const int HttpServerCertificateUntrusted = -1202;
    /// <summary>
    /// The last number of the HTTP range, since -2000 is already ErrorDomain.Unzip.
    /// </summary>
    public const int HttpOtherError = -1999;
    public const int SDKAccountLoignFailed = -5000;
    public const int SDKAccountBindingFailed = -5001;
    public const int SDKPurchaseFailed = -5002;
}
