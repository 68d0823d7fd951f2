/*
 * Answers requests in a background loop from construction to Dispose and counts them. The
 * constructor tries one port after another from a random start until the listener runs, so Address
 * is final once it returns.
 */
using System.Net;

/// <summary>A web server on this machine that gives one picture, and nothing under any other address.</summary>
internal sealed class PictureServer : IDisposable
{
    private readonly HttpListener listener = new();

    public PictureServer()
    {
        for (var port = 20000 + Random.Shared.Next(30000); !listener.IsListening; port++)
        {
            Address = $"http://127.0.0.1:{port}";
            listener.Prefixes.Clear();
            // HttpListener demands a slash at the end of a prefix; Address goes without, so that
            // callers can append "/img".
            listener.Prefixes.Add(Address + "/");
            try
            {
                listener.Start();
            }
            catch (HttpListenerException) { } // the port is taken
        }
        // The loop is not awaited. Closing the listener makes its pending call fail, and that
        // exception stays in the dropped task.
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
            call.Response.StatusCode = call.Request.RawUrl!.EndsWith(".jpg") ? 200 : 404;
            call.Response.Close(Pictures.RedDot, willBlock: false);
        }
    }
}
