using System.Net;

/// <summary>A local web server. Its function returns the content for a path, or null for "not found".</summary>
internal sealed class WebStub : IDisposable
{
    private readonly HttpListener listener;
    private readonly Func<string, byte[]?> answer;

    public WebStub(Func<string, byte[]?> answer)
    {
        this.answer = answer;
        for (var port = 20000 + Random.Shared.Next(30000); listener is not { IsListening: true }; port++)
        {
            Address = $"http://127.0.0.1:{port}";
            listener = new HttpListener { Prefixes = { Address + "/" } }; // one that failed to start cannot be used again
            try
            {
                listener.Start();
            }
            catch (HttpListenerException) { } // the port is taken
        }
        _ = Serve();
    }

    public string Address { get; private set; } = "";

    public int Requests { get; private set; }

    public void Dispose() => listener.Close();

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            var call = await listener.GetContextAsync();
            Requests++;
            var content = answer(call.Request.RawUrl!);
            call.Response.StatusCode = content is null ? 404 : 200;
            call.Response.Close(content ?? [], willBlock: false);
        }
    }
}
