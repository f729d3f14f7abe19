/*
 * Runs HttpMgr and ZDownloadManager against a LocalServer in the same process. The server picks
 * its answer by words in the path, such as "none" or "cut", and records each path in asked, so
 * that tests can count attempts. Handlers run on other threads and wait at a gate, which lets a
 * test hold answers back while it queues or cancels requests. Queued requests need http.Update in
 * each frame, whereas Get and Post are awaited without it.
 */
using System.Collections.Concurrent;
using System.Text;
using DAraz;
using Orvex.Scripts;
using Orvex.Utility.Native;
using Orvex.ZGame;
using VeltEngine;

namespace Data.Tests;

[Collection(nameof(TableFiles))]   // there is one engine in the process
public sealed class HttpTests : IDisposable
{
    readonly ConcurrentQueue<string> asked = new();
    readonly LocalServer server;
    readonly HttpMgr http = HttpMgr.Instance;
    readonly ZCancelSource source = ZCancelSource.Rent();
    /// <summary>
    /// The first gate is open unless a test resets it. The second holds /stall and opens in
    /// Dispose, so that path gets no answer during a test.
    /// </summary>
    readonly ManualResetEventSlim open = new(true), closing = new();
    /// <summary>
    /// Written by the test and read by the server's threads, hence volatile.
    /// </summary>
    volatile byte[] picture;

    public HttpTests()
    {
        server = new(context =>
        {
            var path = context.Request.Url!.AbsolutePath;
            asked.Enqueue(path);
            (path == "/stall" ? closing : open).Wait();
            var answer = context.Response;
            if (path.Contains("cut"))
            {
                // Promises 1000 bytes, sends the small picture and breaks off, so the client can
                // tell that the body is incomplete.
                answer.ContentLength64 = 1000;
                answer.OutputStream.Write(picture);
                answer.OutputStream.Flush();
                answer.Abort();
                return;
            }
            answer.StatusCode = path.Contains("none") ? 404 : path.Contains("part") ? 206 : 200;
            // A POST gets its own body back, which lets the form test see what was sent.
            if (context.Request.HttpMethod == "POST")
                context.Request.InputStream.CopyTo(answer.OutputStream);
            else
                answer.OutputStream.Write(path.Contains("pictures") ? picture : Encoding.UTF8.GetBytes(path));
        });
        // Made after the server, whose constructor starts the engine. The handler reads the field
        // when a request comes, so it is set in time.
        picture = ImageCodec.Png(new Texture2D(3, 2, TextureFormat.RGBA32, false));
    }

    public void Dispose()
    {
        // Handlers still waiting at a gate have to be let go before the server closes.
        open.Set();
        closing.Set();
        // Return takes its argument by ref, which a readonly field does not allow here.
        var returned = source;
        ZCancelSource.Return(ref returned!);
        // The download test lists all files in this folder, so leftovers would falsify it.
        Directory.Delete(Application.TemporaryCachePath, true);
        server.Dispose();
    }

    HttpRequest Request(string path, EHttpGetDataType type = EHttpGetDataType.EDefault)
    {
        var request = HttpRequest.Rent();
        (request.Url, request.DataType) = (server.Address + path, type);
        return request;
    }

    /// <summary>
    /// Writes three kinds of outcome into one log: a response as its error flag and value, a
    /// failure as its message, and an end without response as "ended" with the path.
    /// </summary>
    void Push(HttpRequest request, List<string> log, uint? token = null) =>
        http.PushRequestToQueue(request, token ?? source.CreateToken(), false, response => log.Add($"{response.HasError} {response.Value}"),
            e => log.Add(e.Message), url => log.Add("ended " + url[server.Address.Length..]));

    [Fact]
    public void The_queue_sends_a_few_at_a_time_and_none_twice()
    {
        var log = new List<string>();
        // With the gate closed no answer can arrive, so what the log holds up to open.Set comes
        // from the queue alone.
        open.Reset();
        for (var i = 1; i <= 7; i++)
            Push(Request(i.ToString()), log);
        Push(Request("1"), log);
        Assert.Equal(["Duplicate request detected", "ended 1"], log);
        log.Clear();

        http.Update(0);
        // Five of the seven are sent and 6 and 7 wait. A new "1" is accepted now, and the one
        // after it is refused as its duplicate.
        LocalServer.StepUntil(() => asked.Count == 5);
        Push(Request("1"), log);   // what was sent no longer waits
        Push(Request("1"), log);
        http.ClearPendingRequests();
        Assert.Equal(["Duplicate request detected", "ended 1", "ended 6", "ended 7", "ended 1"], log);
        open.Set();
        LocalServer.StepUntil(() => log.Count == 10, () => http.Update(0));
        // The answers are sorted because the server's threads may finish in any order. The five
        // requests that got a response add no "ended" line.
        Assert.Equal(["False /1", "False /2", "False /3", "False /4", "False /5"], log[5..].Order());
    }

    [Fact]
    public void A_cancelled_request_ends_without_a_response()
    {
        var log = new List<string>();
        var token = source.CreateToken();
        Push(Request("a"), log, token);
        http.Update(0);
        source.CancelToken(token);
        LocalServer.StepUntil(() => log.Count > 0);
        Assert.Equal(["ended a"], log);
        // A token that is already cancelled gives null and no exception.
        Assert.Null(LocalServer.Result(http.Get(Request("a"), token)));
    }

    [Theory]
    [InlineData("none", 4, true, "HTTP 404 Not Found")]
    [InlineData("text", 1, false, "/text")]
    public void Errors_are_answers_after_four_attempts(string path, int attempts, bool isError, string value)
    {
        var response = LocalServer.Result(http.Get(Request(path), source.CreateToken()))!;
        // Each attempt reaches the server and is counted in asked. A 404 is tried four times and
        // then returned as a response with the error flag set, while a success ends after one.
        Assert.Equal((isError, value, attempts), (response.HasError, response.Value, asked.Count));
    }

    [Fact]
    public void A_server_that_stalls_fails_its_own_request_only()
    {
        // TimeOut is static, so the old value is kept and put back even if an assertion fails.
        var (log, timeOut) = (new List<string>(), HttpMgr.TimeOut);
        HttpMgr.TimeOut = 1;
        try
        {
            Push(Request("stall"), log);
            Push(Request("text"), log);
            LocalServer.StepUntil(() => log.Count == 2, () => http.Update(0));
            Assert.Equal(["False /text", "True Request timeout"], log);
        }
        finally
        {
            HttpMgr.TimeOut = timeOut;
        }
    }

    [Fact]
    public void A_form_is_posted()
    {
        var request = Request("form");
        request.AddField("name", "wert");
        Assert.Contains("name=\"name\"\r\n\r\nwert\r\n", LocalServer.Result(http.Post(request, source.CreateToken()))!.Value);
    }

    [Theory]
    [InlineData("pictures/12345", "", "", "http/pictures")]
    [InlineData("pictures/a.png", "", "", "http/a.png")]
    [InlineData("pictures/a.png", "", "b.png", "http/b.png")]
    [InlineData("pictures/a.png", "http/own", "b.png", "http/own/b.png")]
    [InlineData("pictures/a.png", "http/../../..", "b.png", null)]
    [InlineData("pictures/a.png", "http", "..\\b.png", null)]
    [InlineData("pictures/cut.png", "", "", null)]
    [InlineData("pictures/part.png", "", "", null)]
    public void A_download_gets_its_name_when_it_is_whole(string path, string folder, string name, string? file)
    {
        // Files go to the folder "http" in the cache unless one is given, and a given name wins
        // over the one from the address. An address without an extension, pictures/12345, is saved
        // under the part before it, "pictures". Paths that climb out with ".." are refused.
        var request = Request(path, EHttpGetDataType.ETexture);
        request.FileName = name;
        request.UploadFilePath = folder == "" ? "" : Path.Combine(Application.TemporaryCachePath, folder);
        HttpResponse? response = null;
        Exception? failure = null;
        http.Get(request, source.CreateToken(), answer => response = answer, e => failure = e);
        LocalServer.StepUntil(() => response != null || failure != null);
        if (file != null)
            Assert.Equal($"{Application.TemporaryCachePath}/{file}", response!.Value);
        else
            Assert.True(failure != null || response!.HasError);
        // Looks at the whole cache, so half-written files count too: a failed download must leave
        // none behind.
        var kept = Directory.GetFiles(Application.TemporaryCachePath, "*", SearchOption.AllDirectories);
        Assert.Equal(file == null ? [] : [picture], kept.Select(File.ReadAllBytes));
    }

    [Fact]
    public void One_download_answers_all_who_ask_for_it()
    {
        var pictures = new ZDownloadManager();
        var ids = new List<int>();
        var url = server.Address + "pictures/1";
        var cancelled = source.CreateToken();
        open.Reset();
        // The gate keeps the one download open while three callers join it. The second is
        // cancelled and gets -1 without stopping it for the others.
        pictures.GetPicture("a", url, source.CreateToken(), ids.Add, "fold");
        pictures.GetPicture("b", url, cancelled, ids.Add);
        pictures.GetPicture("a", url, source.CreateToken(), ids.Add, "fold");
        source.CancelToken(cancelled);
        open.Set();
        LocalServer.StepUntil(() => ids.Count == 3, () => http.Update(0));
        Assert.Equal((ids[0], -1, 1), (ids[2], ids[1], asked.Count));

        // From now on it comes from the disk, and each one who got it has to give it back.
        pictures.GetPicture("a", url, source.CreateToken(), ids.Add, "fold");
        Assert.Equal((ids[0], 1), (ids[3], asked.Count));
        // Without a callback nobody receives the picture, so no reference is counted: four
        // requests from "a" leave a RefCount of 3.
        pictures.GetPicture("a", url, source.CreateToken(), null, "fold");
        var texture = NativeTextureManager.Instance.Get(ids[0])!;
        Assert.Equal((3, 3), (texture.RefCount, texture.Width));
        for (var i = 0; i < 3; i++)
            NativeTextureManager.Instance.Remove(texture);
        Assert.Equal(0, texture.Id);

        // With the folder gone the next request has to reach the server again, which makes asked
        // 2. A path that leads out of the cache is refused.
        Assert.True(ZDownloadManager.DeleteDirectoryByPath(["http/fold"], false));
        Assert.False(ZDownloadManager.DeleteDirectoryByPath(["../"], true));
        pictures.GetPicture("a", url, source.CreateToken(), ids.Add, "fold");
        LocalServer.StepUntil(() => ids.Count == 5, () => http.Update(0));
        Assert.Equal(2, asked.Count);
    }

    [Fact]
    public void Pictures_that_would_fill_the_memory_are_not_taken()
    {
        var small = picture;
        // A width of 4096 is taken and 4097 is not. The next line tests the size of the file:
        // zeros after the picture do no harm at 1 MB, but 16 MB of them are too much.
        Assert.Equal((4096, null), (WidthOf(Wide(4096)), WidthOf(Wide(4097))));
        Assert.Equal((3, null), (WidthOf([.. small, .. new byte[1 << 20]]), WidthOf([.. small, .. new byte[16 << 20]])));

        static byte[] Wide(int width) => ImageCodec.Png(new Texture2D(width, 1, TextureFormat.RGBA32, false));

        int? WidthOf(byte[] file)
        {
            picture = file;
            return LocalServer.Result(new ZDownloadManager().LoadNextImage(server.Address + "pictures/1", source.CreateToken()))?.Width;
        }
    }

    [Fact]
    public void A_failed_download_can_be_asked_for_again_at_once()
    {
        var pictures = new ZDownloadManager();
        var ids = new List<int>();
        // Asks again from within the failure callback. The failed download must no longer be on
        // record by then, or the second request would join it; 8 requests at the server show two
        // full rounds of four attempts.
        void Ask() => pictures.GetPicture("a", server.Address + "pictures/none", source.CreateToken(), id =>
        {
            ids.Add(id);
            if (ids.Count == 1)
                Ask();
        });
        Ask();
        LocalServer.StepUntil(() => ids.Count == 2, () => http.Update(0));
        Assert.Equal([-1, -1], ids);
        Assert.Equal(8, asked.Count);
        pictures.GetPicture("..", "", 1, ids.Add);
        Assert.Equal(-1, ids[2]);
    }
}
