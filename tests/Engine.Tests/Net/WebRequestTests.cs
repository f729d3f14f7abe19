/*
 * Sends web requests to a small HTTP server in the same process and checks the result, the code,
 * the text, the error and any saved file. The constructor starts the engine without a window and
 * then the server, whose Serve loop picks an answer by the path of the address. A test sends a
 * request and hands its task to Finish, which steps the engine until the task is done; only then
 * are the outcomes read. A failed transfer still gives a succeeded task, with the failure told by
 * the request's Result.
 */
using System.Net;
using System.Text;

namespace VeltEngine.Tests;

public sealed class WebRequestTests : IDisposable
{
    readonly HttpListener server;
    readonly string address;
    readonly string folder = Directory.CreateTempSubdirectory("web").FullName;

    public WebRequestTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        server = WebListener.Start(out address);
        // Not awaited: the loop goes on beside the test until Dispose closes the listener.
        _ = Serve();
    }

    public void Dispose()
    {
        server.Close();
        Directory.Delete(folder, true);
    }

    async Task Serve()
    {
        // Requests are answered one after another, so a case that takes long must leave the loop
        // or it holds up the next request. The body is read to its end before the answer is
        // chosen.
        while (server.IsListening)
        {
            var context = await server.GetContextAsync();
            var answer = context.Response;
            using var reader = new StreamReader(context.Request.InputStream);
            var body = await reader.ReadToEndAsync();
            switch (context.Request.Url!.AbsolutePath)
            {
                case "/moved":
                    answer.Redirect(address + "echo");
                    break;
                case "/missing":
                    answer.StatusCode = 404;
                    answer.OutputStream.Write("not here"u8);
                    break;
                case "/slow":
                    // Longer than the timeout of the test that asks for it, so that the client
                    // gives up first.
                    await Task.Delay(3000);
                    break;
                case "/endless":
                    // Written from a task of its own, since it ends only when the client breaks
                    // the connection. The loop goes on without Close, because the answer is still
                    // being written.
                    _ = Task.Run(() =>
                    {
                        try
                        {
                            while (true)
                                answer.OutputStream.Write(new byte[10_000]);
                        }
                        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
                        {
                            // The client has had enough.
                        }
                    });
                    continue;
                case "/cut":
                    // Announces 1,000,000 bytes, sends 10,000 and breaks off, so the client can
                    // tell that the body is incomplete.
                    answer.ContentLength64 = 1_000_000;
                    answer.OutputStream.Write(new byte[10_000]);
                    answer.OutputStream.Flush();
                    answer.Abort();
                    continue;
                default:
                    answer.AddHeader("X-Token", context.Request.Headers["X-Token"] ?? "none");
                    // Echoes method, content type and body with a space between them. A GET
                    // without type and body therefore gives "GET" and two spaces.
                    answer.OutputStream.Write(Encoding.UTF8.GetBytes($"{context.Request.HttpMethod} {context.Request.ContentType} {body}"));
                    break;
            }
            answer.Close();
        }
    }

    /// <summary>
    /// The task must succeed even when the transfer fails, so a test looks at Result for the
    /// outcome. Without the steps nothing here would drive the engine.
    /// </summary>
    static void Finish(VeltTask task)
    {
        Wait.Until(() => task.Status != VeltTaskStatus.Pending, () => EngineHost.Step(0.01f));
        Assert.Equal(VeltTaskStatus.Succeeded, task.Status);
    }

    /// <summary>
    /// An error code from the server keeps the code and the body, while a timeout leaves code 0 and
    /// no text. The "moved" case expects what "echo" gives, so the redirect is followed and the
    /// X-Token header is sent again to the new address.
    /// </summary>
    [Theory]
    [InlineData("echo", WebResult.Success, 200, "GET  ", null)]
    [InlineData("moved", WebResult.Success, 200, "GET  ", null)]
    [InlineData("missing", WebResult.ProtocolError, 404, "not here", "HTTP 404 Not Found")]
    [InlineData("slow", WebResult.ConnectionError, 0, "", "Request timeout")]
    public void Get_tells_how_it_went(string path, WebResult result, long code, string text, string? error)
    {
        using var request = WebRequest.Get(address + path);
        if (path == "slow")
            request.Timeout = 1;
        request.SetHeader("X-Token", "abc");
        var task = request.Send();
        Assert.Equal(WebResult.InProgress, request.Result);
        Finish(task);
        Assert.Equal((result, code, text, error), (request.Result, request.ResponseCode, request.Text, request.Error));
        // The server sends the header back as "X-Token"; asking in lower case checks that case
        // does not matter.
        if (code == 200)
            Assert.Equal("abc", request.GetResponseHeader("x-token"));
    }

    [Fact]
    public void An_answer_that_never_ends_is_given_up()
    {
        using var request = WebRequest.Get(address + "endless");
        request.MaxBytes = 100_000;
        Finish(request.Send());
        // What had arrived before the limit was passed is dropped, not handed out in part.
        Assert.Equal((WebResult.ConnectionError, 0), (request.Result, request.Data.Length));
    }

    [Fact]
    public void Form_has_its_sections_in_order_with_quoted_names()
    {
        // The second name holds a quote and a line break. Left as they are, these would end the
        // quoted text early and shift the lines counted below.
        using var request = WebRequest.Post(address, [new("a", "1"u8.ToArray()), new("file", "2"u8.ToArray(), "ü\"\r\n.png", "image/png")]);
        Finish(request.Send());
        var lines = request.Text.Split("\r\n");
        Assert.StartsWith("POST multipart/form-data; boundary=", lines[0]);
        Assert.Equal(["Content-Disposition: form-data; name=\"a\"", "", "1"], lines[1..4]);
        Assert.Equal(["Content-Disposition: form-data; name=\"file\"; filename=\"ü%22%0D%0A.png\"", "Content-Type: image/png", "", "2"], lines[5..9]);
    }

    [Fact]
    public void Answer_is_saved_whole_or_not_at_all()
    {
        // The folder "new" does not exist yet, so saving has to create it.
        var file = Path.Combine(folder, "new", "file");
        var cut = Path.Combine(folder, "cut");
        using var whole = WebRequest.Post(address, "text"u8.ToArray(), "text/plain");
        whole.SaveTo = file;
        Finish(whole.Send());
        Assert.Equal("POST text/plain text", File.ReadAllText(file));

        // A broken transfer and an error page must both leave no file. The third target lies below
        // the file saved above, which cannot serve as a folder, so this case needs the first half
        // of the test to have run.
        foreach (var (path, to, result) in new[] { ("cut", cut, WebResult.ConnectionError), ("missing", cut, WebResult.ProtocolError), ("", Path.Combine(file, "below"), WebResult.DataError) })
        {
            using var request = WebRequest.Get(address + path);
            request.SaveTo = to;
            Finish(request.Send());
            Assert.Equal(result, request.Result);
            Assert.NotNull(request.Error);
            Assert.False(File.Exists(to));
        }
    }

    [Fact]
    public void Only_a_malformed_request_fails_and_abort_ends_a_running_one()
    {
        foreach (var malformed in new[] { "no address", "file:///etc/passwd" })
        {
            var failed = WebRequest.Get(malformed).Send();
            // Faulted already on return from Send, without a step of the engine.
            Assert.Equal(VeltTaskStatus.Faulted, failed.Status);
            failed.Forget(_ => { });   // a failure that nobody takes is reported later, in another test
        }
        using var refused = WebRequest.Get($"http://127.0.0.1:{WebListener.FreePort()}/");
        Finish(refused.Send());
        Assert.Equal(WebResult.ConnectionError, refused.Result);
        using var aborted = WebRequest.Get(address + "slow");
        var task = aborted.Send();
        // Aborted before the engine has taken a step; the slow path makes sure that no answer can
        // come first.
        aborted.Abort();
        Finish(task);
        Assert.Equal((WebResult.ConnectionError, "Request aborted"), (aborted.Result, aborted.Error));
    }
}
