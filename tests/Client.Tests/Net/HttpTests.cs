/*
 * Runs the game's HTTP code against a small TCP server inside this class. Serve runs on a
 * background thread, asks `answer` for the bytes to return and logs each request's text in
 * `requests`; tests replace `answer` to simulate errors, silence or half responses. Run starts an
 * HTTPRequest and runs frames until its callback has added to `responses`. Frames lets game time
 * pass, while RunFramesUntil waits for real events with game time standing still.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.RegularExpressions;
using GameHost;
using ResManager;
using Vrk;
using Xunit;

public sealed class HttpTests : HeadlessGame
{
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    /// <summary>
    /// The timeout is a static setting that one test shortens, so Dispose puts this value back for
    /// later tests.
    /// </summary>
    private readonly TimeSpan patience = MinTransferRate.Timeout;
    private readonly List<string> requests = [];
    private readonly List<HTTPResponse> responses = [];
    /// <summary>
    /// Gets the request text. Null leaves the client waiting, and an empty array closes the
    /// connection without a response.
    /// </summary>
    private Func<string, byte[]?> answer = _ => Ok("fine"u8.ToArray());
    private volatile Socket? lastClient;

    public HttpTests()
    {
        server.Start();
        Task.Run(Serve);
    }

    private string Url => $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/";

    public override void Dispose()
    {
        MinTransferRate.Timeout = patience;
        // Makes the blocked AcceptSocket throw, which ends the task that runs Serve.
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void GET_sends_the_query_and_POST_the_form_fields()
    {
        var get = new HttpData(Url + "a") { method = "get" };
        get.AddGetData("a", "b c");
        get.AddGetData("k", "中");
        Assert.Equal("fine", Run(get).GetResponseText());
        var post = new HttpData(Url) { method = "post" };
        post.AddGetData("no", "query");
        post.AddPostData("z", "中");
        // The last argument is the value and those before it are the path of keys, so this call
        // and the next fill the same "in" object.
        post.AddPostData("in", "er", "1");
        post.AddPostData("in", "er2", "most", "2");
        Run(post);
        Run(new HttpData(Url) { method = "POST" });
        // Each UTF-8 byte of a value is escaped, letters included: "b c" becomes %62%20%63, and 中
        // becomes its three bytes e4 b8 ad.
        Assert.StartsWith("GET /a?a=%62%20%63&k=%e4%b8%ad ", requests[0]);
        Assert.StartsWith("POST / ", requests[1]);
        Assert.Contains("Content-Type: application/json;charset=UTF-8", requests[1]);
        Assert.EndsWith("""{"z":"中","in":{"er":"1","er2":{"most":"2"}}}""", requests[1]);
        Assert.DoesNotContain("Content-Type", requests[2]);
    }

    [Fact]
    public void All_addresses_are_tried_in_turn_and_the_result_is_reported_once()
    {
        answer = _ => "HTTP/1.1 404 Gone\r\nConnection: close\r\nContent-Length: 0\r\n\r\n"u8.ToArray();
        // Nothing is expected to listen on port 1, and the next address is malformed. Only the
        // last one reaches the server, so the three requests counted below were all sent to it.
        var data = new HttpData("http://127.0.0.1:1/");
        data.AddCandidateUrl("not an address");
        data.AddCandidateUrl(Url + "last");
        var response = Run(data);
        Assert.Equal(("error: StatusCode : NotFound", Url + "last", ""), (response.Error, response.Url, response.GetResponseText()));
        Assert.Equal(3, requests.Count);
        // Gives a second report of the same result the chance to arrive before the count is
        // checked.
        Frames(5);
        Assert.Single(responses);
    }

    [Fact]
    public void Proxies_are_used_only_for_remote_hosts()
    {
        // DefaultProxy applies to the whole process and must be put back even when an assertion
        // fails. LimitConnections follows each change, the restoring one included.
        var before = HttpClient.DefaultProxy;
        try
        {
            // The test server plays the proxy here. far.away need not exist, and the full address
            // in the request line shows that the request went through a proxy.
            HttpClient.DefaultProxy = new WebProxy(Url);
            HttpConnectionPool.LimitConnections(50);
            Assert.Equal("fine", Run(new HttpData("http://far.away/a")).GetResponseText());
            // This proxy cannot answer, so success shows that the loopback request went directly.
            HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1/");
            HttpConnectionPool.LimitConnections(50);
            Assert.Equal("fine", Run(new HttpData(Url + "b")).GetResponseText());
        }
        finally
        {
            HttpClient.DefaultProxy = before;
            HttpConnectionPool.LimitConnections(50);
        }
        Assert.StartsWith("GET http://far.away/a ", requests[0]);
        Assert.StartsWith("GET /b ", requests[1]);
    }

    [Fact]
    public void Attempts_are_not_repeated_when_the_server_closes_the_connection()
    {
        // With retryCount 1 the game itself makes two attempts. HttpClient can silently resend a
        // request when a connection closes without a response, which would push the count above
        // two.
        answer = _ => [];
        Assert.StartsWith("error: ", Run(new HttpData(Url) { method = "DELETE", retryCount = 1 }).Error);
        Assert.Equal(2, requests.Count);
    }

    [Fact]
    public async Task Attempts_are_not_repeated_over_TLS_either()
    {
        using var key = RSA.Create(2048);
        var name = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var certificate = name.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var secure = new TcpListener(IPAddress.Loopback, 0);
        secure.Start();
        var count = 0;
        // The loop accepts further connections, so a repeated attempt would be served and counted
        // too.
        _ = Task.Run(async () =>
        {
            while (true)
            {
                await using var line = new SslStream(new NetworkStream(await secure.AcceptSocketAsync(), ownsSocket: true));
                await line.AuthenticateAsServerAsync(certificate);
                // Adds 1 for a connection that brought a request and 0 for one that closed without
                // data.
                count += Math.Sign(await line.ReadAsync(new byte[1000]));
                await line.ShutdownAsync();
            }
        });
        // The certificate check is off because the certificate is self-signed, and the proxy is
        // off so that the request goes straight to the listener.
        using var client = new HttpClient(new SocketsHttpHandler
        {
            PlaintextStreamFilter = HttpRetryPreventingStream.Wrap,
            UseProxy = false,
            SslOptions = { RemoteCertificateValidationCallback = (_, _, _, _) => true },
        });
        await Assert.ThrowsAsync<HttpRequestException>(() => client.DeleteAsync($"https://{secure.LocalEndpoint}/"));
        Assert.Equal(1, count);
    }

    [Fact]
    public async Task File_downloads_survive_closed_idle_connections()
    {
        const int Connections = 8;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var (asked, allHaveAsked) = (0, new TaskCompletionSource());
        _ = Task.Run(async () =>
        {
            while (true)
                _ = AnswerOnce(await server.AcceptSocketAsync());
        });

        // The first eight requests hold eight connections at once, which then go idle. The ninth
        // may be sent on one of them, where the server closes without an answer, and must still
        // succeed on a new connection.
        string[] answers = [.. await Task.WhenAll(Enumerable.Range(0, Connections).Select(_ => Fetch())), await Fetch()];

        Assert.Equal(Enumerable.Repeat("fine", Connections + 1), answers);

        // Answers only after all requests have arrived, so that each needs its own connection. A second request on it gets no response.
        async Task AnswerOnce(Socket client)
        {
            using var line = client;
            var request = new byte[1000];
            await line.ReceiveAsync(request);
            // Tests for equality because the ninth request raises the count to 9, and a second
            // SetResult would throw.
            if (Interlocked.Increment(ref asked) == Connections)
                allHaveAsked.SetResult();
            await allHaveAsked.Task;
            await line.SendAsync("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfine"u8.ToArray());
            await line.ReceiveAsync(request);
        }

        async Task<string> Fetch()
        {
            using var response = await HttpConnectionPool.GetFile($"http://{server.LocalEndpoint}/", default);
            return await response.Content.ReadAsStringAsync();
        }
    }

    [Fact]
    public void Silent_servers_time_out_but_slow_responses_do_not()
    {
        // Game time stands still until the server has done its part.
        answer = _ => null;
        new HTTPRequest(new HttpData(Url) { timeout = 2500, retryCount = 0 }, responses.Add).Start();
        RunFramesUntil(() => requests.Count == 1);
        // The timeout of 2500 must fall between 95 and 105 frames, so these counts depend on the
        // game time that one frame takes.
        Frames(95);
        Assert.Empty(responses);
        Frames(10);
        RunFramesUntil(() => responses.Count == 1);
        Assert.Equal("error: time out", responses[0].Error);

        // Once a response has begun, even 1000 frames without another byte must not end it. The
        // single response counted below is still the time-out from above.
        var slow = BeginHalfAnswer(new HttpData(Url) { retryCount = 0 });
        Frames(1000);
        Assert.Single(responses);
        // A cleared request reports nothing more: the next run brings the count to two, not three.
        slow.Clear();
        answer = _ => Ok("fine"u8.ToArray());
        Assert.Equal("fine", Run(new HttpData(Url)).GetResponseText());
        Assert.Equal(2, responses.Count);
    }

    [Fact]
    public void Stalled_startup_requests_time_out()
    {
        // The same half response as in the test above, but HasMinTransferRate makes the stall
        // count as a time-out.
        BeginHalfAnswer(new HttpData(Url) { retryCount = 0, HasMinTransferRate = true });
        Frames(550);
        RunFramesUntil(() => responses.Count == 1);
        Assert.Equal("error: time out", responses[0].Error);
    }

    [Fact]
    public void Downloads_below_the_minimum_rate_are_aborted()
    {
        // Promises a million bytes but sends only the headers; the loop below then adds single
        // bytes.
        answer = _ => Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 1000000\r\n\r\n");
        var down = new ResDownloader();
        MinTransferRate.Timeout = TimeSpan.FromSeconds(0.3);
        var fetch = Task.Run(new DownloadThread(down, Url, [new() { bundleName = "other/a", fileSize = 1000000 }], default).Run);
        FramesUntil(() =>
        {
            Thread.Sleep(20);
            // One byte per round, at least 20 ms apart, keeps data flowing at about 50 bytes a
            // second at most. This overload returns an error code instead of throwing once the
            // download has closed the connection.
            lastClient?.Send([0], SocketFlags.None, out _);
            return fetch.IsCompleted;
        });
        Assert.StartsWith("download error", Assert.Single(down.GetDownloadError()));
    }

    [Fact]
    public void HTTP_methods_are_sent_unchanged_and_results_reported_once()
    {
        var request = new HTTPRequest(new HttpData(Url) { method = "delete" }, responses.Add);
        request.Start();
        RunFramesUntil(() => responses.Count == 1);
        Assert.StartsWith("DELETE / ", requests[0]);
        // Starting the same request again does reach the server, but its callback stays silent.
        // The two responses are those of the first start and of the separate Run.
        request.Start();
        RunFramesUntil(() => requests.Count == 2);
        Run(new HttpData(Url));
        Assert.Equal(2, responses.Count);
    }

    [Fact]
    public void Only_the_publishers_games_write_to_its_event_log()
    {
        var config = InstanceManager.Url.Config;
        (config.eventLogUrl, config.publisherGameId) = (Url, 7);
        SDKCenter.GetGameAnalysis().KestruneOpenGamePoint("checkUpdate");
        // The point recorded under game 7 must send nothing. Single() below fails if both points
        // have arrived.
        config.publisherGameId = 202;
        SDKCenter.GetGameAnalysis().KestruneOpenGamePoint("updateOver");
        RunFramesUntil(() => requests.Count > 0);
        Assert.Matches(@"^GET /\?gameId=202&log=202#android#updateOver#[^#]*#Android_[^#]+ HTTP",
            Uri.UnescapeDataString(requests.Single()));
    }

    [Fact]
    public void Gzipped_responses_are_unpacked()
    {
        var zip = new MemoryStream();
        // The content is a ZIP archive with one entry, whose text becomes the response text. The
        // writer closes before the archive, which then writes its directory.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = new StreamWriter(archive.CreateEntry("list.json").Open()))
            entry.Write("{\"城\":1}");
        answer = _ => Ok(zip.ToArray());
        Assert.Equal("{\"城\":1}", Run(new HttpData(Url), isZip: true).GetResponseText());
        // Without its first ten bytes the archive cannot be unpacked, which gives an empty text
        // and no error.
        answer = _ => Ok(zip.ToArray()[10..]);
        var damaged = Run(new HttpData(Url), isZip: true);
        Assert.Equal((null, ""), (damaged.Error, damaged.GetResponseText()));
    }

    /// <summary>
    /// "Connection: close" keeps the client from reusing the connection, on which Serve would not
    /// read a second request.
    /// </summary>
    private static byte[] Ok(byte[] content) =>
        [.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: {content.Length}\r\n\r\n"), .. content];

    /// <summary>
    /// Takes the newest response once the count has grown, so no other request may be pending that
    /// could still report.
    /// </summary>
    private HTTPResponse Run(HttpData data, bool isZip = false)
    {
        var count = responses.Count;
        new HTTPRequest(data, responses.Add) { isZip = isZip }.Start();
        RunFramesUntil(() => responses.Count > count);
        return responses[^1];
    }

    private static void RunFramesUntil(Func<bool> happened) => RealTime.RunUntil(happened, frameSeconds: 0);

    /// <summary>
    /// Sends 5 of 10 promised bytes and returns once the client has them. Frames run afterwards
    /// therefore measure only the stall.
    /// </summary>
    private HTTPRequest BeginHalfAnswer(HttpData data)
    {
        answer = _ => Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n12345");
        var (request, received) = (new HTTPRequest(data, responses.Add), 0L);
        request.SetDownloadEvent(bytes => received = bytes);
        request.Start();
        RunFramesUntil(() => received == 5);
        return request;
    }

    /// <summary>Reads one request per connection and sends the test's response, or none for null. Connections stay open.</summary>
    private void Serve()
    {
        // Keeps the sockets referenced, since garbage collection could otherwise close a
        // connection that a test needs open.
        var open = new List<Socket>();
        var buffer = new byte[65536];
        while (true)
        {
            var client = server.AcceptSocket();
            open.Add(client);
            var text = "";
            while (!IsWhole(text))
                text += Encoding.UTF8.GetString(buffer, 0, client.Receive(buffer));
            var bytes = answer(text);
            // Logged before the answer goes out, so a test that has its response also finds its
            // request.
            requests.Add(text);
            if (bytes is [])
                client.Close();
            else if (bytes is not null)
                client.Send(bytes);
            // Set after the answer is sent, so that bytes added by a test cannot get ahead of the
            // headers.
            lastClient = client;
        }
    }

    /// <summary>
    /// A request without Content-Length is whole at the blank line. Otherwise the body is counted
    /// in bytes, not characters: 中 counts as 3.
    /// </summary>
    private static bool IsWhole(string request)
    {
        if (request.Split("\r\n\r\n", 2) is not [var head, var content])
            return false;
        var length = Regex.Match(head, "Content-Length: ([0-9]+)").Groups[1].Value;
        return length.Length == 0 || Encoding.UTF8.GetByteCount(content) >= int.Parse(length);
    }
}
