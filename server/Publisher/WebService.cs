using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using VexorServer.Net;

namespace VexorServer.Publisher;

/// <summary>
/// Pages and services for clients and browsers of this machine. A path is added with one line, where the part that it
/// belongs to is made: <c>web.Get("/face.png", request => WebAnswer.Of(picture, "image/png"))</c>, or with Post. One that
/// ends in a slash takes all that lies below it. The answers are made in the server's steps, so they need no locks. What
/// takes long is awaited: <c>web.Post("/sign-in", async request => await Task.Run(...))</c>.
/// </summary>
public sealed class WebService : IDisposable
{
    /// <summary>Forms need no more.</summary>
    public const int LargestBody = 1 << 14;

    /// <summary>For the rest of what is refused.</summary>
    const int PatienceSeconds = 10;

    /// <summary>A listener takes calls before its own constructor is done. They wait for it.</summary>
    static readonly AsyncLocal<ManualResetEventSlim?> whole = new(change =>
    {
        if (change.ThreadContextChanged)
            change.CurrentValue?.Wait();
    });

    readonly HttpListener? listener;
    readonly ConcurrentDictionary<(string Method, string Path), WebPath> paths = new();
    readonly StepContext steps = new();

    /// <param name="port">0 for any that is free. Where it is taken, the server does without.</param>
    public WebService(int port)
    {
        listener = Listen(port, out var found);
        Port = found;
        if (listener != null)
            _ = Task.Run(() => Receive(listener));
    }

    /// <summary>0 when nobody can reach it.</summary>
    public int Port { get; }

    public string Address => $"http://127.0.0.1:{Port}";

    public void Get(string path, Func<WebRequest, WebAnswer> answer) => paths[("GET", path)] = new(request => Task.FromResult(answer(request)), 0, new(int.MaxValue));

    public void Post(string path, Func<WebRequest, WebAnswer> answer, int largestBody = LargestBody) => Post(path, request => Task.FromResult(answer(request)), largestBody);

    /// <param name="mostInMinute">from one address</param>
    public void Post(string path, Func<WebRequest, Task<WebAnswer>> answer, int largestBody = LargestBody, int mostInMinute = int.MaxValue) =>
        paths[("POST", path)] = new(answer, largestBody, new(mostInMinute));

    public void Step() => steps.Run();

    public void Dispose() => listener?.Close();

    static async Task Answer(HttpListenerContext context, WebRequest request, WebPath path)
    {
        WebAnswer answer;
        try
        {
            answer = await path.Answer(request);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"{request.Path}: {e}");
            answer = WebAnswer.Refuse(500);
        }
        _ = Task.Run(() => Send(context.Response, answer));
    }

    static HttpListener? Listen(int port, out int found)
    {
        for (var tries = 0; ; tries++)
        {
            found = port != 0 ? port : FreePort();
            var listener = new HttpListener();
            listener.Prefixes.Add($"http://127.0.0.1:{found}/");
            var started = whole.Value = new();
            try
            {
                listener.Start();
                return listener;
            }
            catch (HttpListenerException e) when (port != 0 || tries == 20)
            {
                Console.Error.WriteLine($"No pages of the publisher on port {found}: {e.Message}");
                found = 0;
                return null;
            }
            catch (HttpListenerException)
            {
                // Somebody took the port meanwhile.
            }
            catch (ArgumentNullException)
            {
                // Somebody called before the listener was whole. What is left of it holds the port until it is collected.
                GC.Collect();
                GC.WaitForPendingFinalizers();
            }
            finally
            {
                started.Set();
                whole.Value = null;
            }
        }
    }

    static int FreePort()
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    async Task Receive(HttpListener from)
    {
        while (from.IsListening)
        {
            try
            {
                var context = await from.GetContextAsync();
                _ = Read(context);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Either the server ends, or a client has gone before it said anything.
            }
        }
    }

    async Task Read(HttpListenerContext context)
    {
        try
        {
            var (request, response) = (context.Request, context.Response);
            // Before it keeps a line, the listener waits for the rest of what was to come, and everybody with it.
            response.KeepAlive = false;
            var path = request.Url!.AbsolutePath;
            if (Find(request.HttpMethod, path) is not { } found)
            {
                await Refuse(context, 404);
                return;
            }
            if (!found.Limit.Allows(request.RemoteEndPoint.Address))
            {
                await Refuse(context, 429);
                return;
            }
            var body = new MemoryStream();
            var buffer = new byte[1 << 14];
            for (int read; (read = await request.InputStream.ReadAsync(buffer)) > 0;)
            {
                if (body.Length + read > found.LargestBody)
                {
                    await Refuse(context, 413);
                    return;
                }
                body.Write(buffer, 0, read);
            }
            response.KeepAlive = true;
            var whole = new WebRequest(path, request.QueryString, request.Headers, body.ToArray());
            steps.Post(state => _ = Answer(context, whole, found), null);
        }
        catch (Exception e) when (e is HttpListenerException or IOException or ObjectDisposedException)
        {
            context.Response.Abort();
        }
    }

    /// <summary>Who is still sending would find the line cut, and not the answer. Who never sends the rest keeps nobody waiting.</summary>
    static async Task Refuse(HttpListenerContext context, int status)
    {
        try
        {
            await Task.Run(() => context.Request.InputStream.CopyToAsync(Stream.Null)).WaitAsync(TimeSpan.FromSeconds(PatienceSeconds));
        }
        catch (TimeoutException)
        {
            // It never comes.
        }
        await Send(context.Response, WebAnswer.Refuse(status));
    }

    WebPath? Find(string method, string path)
    {
        if (paths.TryGetValue((method, path), out var exact))
            return exact;
        for (var end = path.LastIndexOf('/'); end >= 0; end = end == 0 ? -1 : path.LastIndexOf('/', end - 1))
            if (paths.TryGetValue((method, path[..(end + 1)]), out var above))
                return above;
        return null;
    }

    static async Task Send(HttpListenerResponse response, WebAnswer answer)
    {
        try
        {
            response.StatusCode = answer.Status;
            response.ContentType = answer.ContentType;
            response.ContentLength64 = answer.Body.Length;
            if (answer.Location != null)
                response.RedirectLocation = answer.Location;
            if (answer.Range != null)
                response.AddHeader("Content-Range", answer.Range);
            await response.OutputStream.WriteAsync(answer.Body);
            response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException)
        {
            // The client has gone.
            response.Abort();
        }
    }

    sealed record WebPath(Func<WebRequest, Task<WebAnswer>> Answer, int LargestBody, MinuteLimit<IPAddress> Limit);
}
