/*
 * Sends real HTTP requests to a WebService on the local machine and checks who is answered, with
 * what and in which step. Handlers run on the thread that calls web.Step, here the test's own, so
 * a request gets its answer only while somebody steps. Ask does both: it sends without blocking
 * and steps until the answer is there. Tests that need several requests open at once use the
 * client or sockets directly and step by themselves.
 */
extern alias server;

using System.Net;
using System.Net.Sockets;
using server::VexorServer.Publisher;

namespace Publisher.Tests;

public sealed class WebServiceTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, so services do not collide; Port and Address tell
    /// which it is.
    /// </summary>
    readonly WebService web = new(0);
    readonly HttpClient client = new();

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
    }

    HttpResponseMessage Ask(HttpMethod method, string path, byte[]? body = null)
    {
        var answer = client.SendAsync(new(method, web.Address + path) { Content = body == null ? null : new ByteArrayContent(body) });
        Wait.Until(() => answer.IsCompleted, web.Step);
        return answer.Result;
    }

    [Fact]
    public void Paths_are_answered_in_the_servers_steps()
    {
        var thread = Environment.CurrentManagedThreadId;
        // A handler on another thread would answer 500, and the text compared below would be
        // missing.
        web.Get("/faces/", request => Environment.CurrentManagedThreadId == thread ? WebAnswer.Page(request.Path + request.Query["size"]) : WebAnswer.Refuse(500));
        web.Post("/report", request => WebAnswer.Page(request.Text), largestBody: 10);
        web.Get("/broken", _ => throw new InvalidOperationException());

        // The registered path is a prefix: the handler gets the whole path without its query, and
        // "3" comes from size.
        Assert.Equal("/faces/old/me.png3", Ask(HttpMethod.Get, "/faces/old/me.png?size=3").Content.ReadAsStringAsync().Result);
        Assert.Equal("too hot", Ask(HttpMethod.Post, "/report", "too hot"u8.ToArray()).Content.ReadAsStringAsync().Result);
        // Eleven bytes are one more than /report takes; "too hot" has seven.
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, Ask(HttpMethod.Post, "/report", new byte[11]).StatusCode);
        // /report is registered for POST only, so GET does not find it.
        Assert.Equal(HttpStatusCode.NotFound, Ask(HttpMethod.Get, "/report").StatusCode);
        Assert.Equal(HttpStatusCode.InternalServerError, Ask(HttpMethod.Get, "/broken").StatusCode);
    }

    /// <summary>What an answer waits for keeps nobody else waiting, and comes back to the steps.</summary>
    [Fact]
    public void Slow_answers_are_made_beside_the_steps_and_so_many_in_a_minute()
    {
        const int most = 3;
        var thread = Environment.CurrentManagedThreadId;
        // Without this option SetResult could run the rest of the handler right here, on the
        // test's thread, and "True" would prove nothing about the steps.
        var work = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        web.Post("/slow", async _ =>
        {
            await work.Task;
            return WebAnswer.Page($"{Environment.CurrentManagedThreadId == thread}");
        }, mostInMinute: most);
        web.Get("/quick", _ => WebAnswer.Page(""));

        // Ask would never return here, since this answer waits for work, which is completed only
        // further down.
        var slow = client.PostAsync(web.Address + "/slow", null);
        Assert.Equal(HttpStatusCode.OK, Ask(HttpMethod.Get, "/quick").StatusCode);
        Assert.False(slow.IsCompleted);
        work.SetResult();
        Wait.Until(() => slow.IsCompleted, web.Step);
        Assert.Equal("True", slow.Result.Content.ReadAsStringAsync().Result);
        // The first request counts too, so the loop starts at 1: two more make three, and the
        // fourth is refused.
        for (var i = 1; i < most; i++)
            Assert.Equal(HttpStatusCode.OK, Ask(HttpMethod.Post, "/slow").StatusCode);
        Assert.Equal(HttpStatusCode.TooManyRequests, Ask(HttpMethod.Post, "/slow").StatusCode);
    }

    /// <summary>Whether they are new or come back from work beside the steps.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Many_who_ask_at_once_are_answered_in_several_steps(bool isAwaited)
    {
        const int many = 10, longMs = 50;
        var answered = 0;
        web.Post("/slow", async _ =>
        {
            if (isAwaited)
                await Task.Delay(longMs);
            Thread.Sleep(longMs);
            // No lock is needed, because the handler comes back to the thread of the steps after
            // its await.
            answered++;
            return WebAnswer.Page("");
        });
        var answers = Enumerable.Range(0, many).Select(_ => client.PostAsync(web.Address + "/slow", null)).ToArray();
        Wait.Until(() => Array.TrueForAll(answers, answer => answer.IsCompleted), () =>
        {
            // Each handler blocks for 50 ms, so a step that took all ten would last half a second.
            // At most one may finish per step, also when all ten delays end together.
            var before = answered;
            web.Step();
            Assert.InRange(answered - before, 0, 1);
        });
    }

    [Theory]
    [InlineData("/none", HttpStatusCode.NotFound)]
    [InlineData("/short", HttpStatusCode.RequestEntityTooLarge)]
    [InlineData("/rare", HttpStatusCode.TooManyRequests)]
    public void Who_is_refused_hears_of_it_however_much_he_sends(string path, HttpStatusCode status)
    {
        web.Post("/short", _ => WebAnswer.Page(""));
        // With 0 in a minute even the first request is one too many.
        web.Post("/rare", _ => Task.FromResult(WebAnswer.Page("")), mostInMinute: 0);
        // 20 << 20 is 20,971,520 bytes. The client is still sending when it is refused and must
        // get the status, not a broken connection.
        Assert.Equal(status, Ask(HttpMethod.Post, path, new byte[20 << 20]).StatusCode);
    }

    /// <summary>They announce much and send nothing of it.</summary>
    [Fact]
    public void Who_is_refused_and_says_no_more_keeps_nobody_waiting()
    {
        const int many = 200, fewSeconds = 20;
        web.Get("/page", _ => WebAnswer.Page(""));
        var silent = Enumerable.Range(0, many).Select(_ => new TcpClient("127.0.0.1", web.Port)).ToArray();
        // The head announces a million bytes for a path that nobody registered, and none of them
        // follow.
        foreach (var one in silent)
            one.Client.Send("POST /none HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 1000000\r\n\r\n"u8);
        // If the silent ones held up the service, the request would fail after 20 seconds instead
        // of waiting on.
        client.Timeout = TimeSpan.FromSeconds(fewSeconds);
        Assert.Equal(HttpStatusCode.OK, Ask(HttpMethod.Get, "/page").StatusCode);
        foreach (var one in silent)
            one.Dispose();
    }

    /// <summary>Only now and then does a call come in the moment that matters.</summary>
    [Fact]
    public void Who_calls_while_the_port_opens_does_no_harm()
    {
        const int often = 2000;
        var port = web.Port;
        // The port must be free for the services below. Dispose runs again after the test, so it
        // has to bear a second call.
        web.Dispose();
        using var calls = new CancellationTokenSource();
        var impatient = Task.Factory.StartNew(() =>
        {
            while (!calls.IsCancellationRequested)
            {
                // Lingering for zero seconds resets the connection on closing, so no waiting
                // connection keeps the port occupied.
                using var call = new Socket(SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0) };
                try
                {
                    call.Connect(IPAddress.Loopback, port);
                }
                catch (SocketException)
                {
                    // Nobody is there.
                }
            }
        }, TaskCreationOptions.LongRunning);
        for (var i = 0; i < often; i++)
        {
            using var opened = new WebService(port);
            // A service that could not open its port would show 0 here.
            Assert.Equal(port, opened.Port);
        }
        calls.Cancel();
        impatient.Wait();
    }

    [Fact]
    public void A_server_whose_port_is_taken_does_without()
    {
        using var second = new WebService(web.Port);
        Assert.Equal(0, second.Port);
        // Stepping without a port must do nothing rather than throw.
        second.Step();
    }
}
