using System.Net;

namespace GameHost;

/// <summary>The proxy that the machine is set to, for other machines only: it cannot reach servers on this one.</summary>
internal sealed class OutwardProxy : IWebProxy
{
    private readonly IWebProxy system = HttpClient.DefaultProxy;

    public ICredentials? Credentials
    {
        get => system.Credentials;
        set => system.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}
