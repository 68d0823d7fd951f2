using System.Net;

namespace GameHost;

/// <summary>The proxy that the machine is set to, for other machines only: it cannot reach servers on this one.</summary>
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
