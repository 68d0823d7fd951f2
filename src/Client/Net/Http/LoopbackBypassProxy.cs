using System.Net;

namespace GameHost;

/// <summary>The system's proxy, bypassed for loopback addresses, which it cannot reach.</summary>
internal sealed class LoopbackBypassProxy : IWebProxy
{
    private readonly IWebProxy systemProxy = HttpClient.DefaultProxy;

    public ICredentials? Credentials
    {
        get => systemProxy.Credentials;
        set => systemProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => systemProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || systemProxy.IsBypassed(host);
}
