/*
 * Times 200 downloads of 1 MiB through UpdateFolder, six at once, against a plain loop that copies
 * one file after another and checks its digest. Serve answers both sides in this process from one
 * block of random bytes, whatever path is asked for. Load starts it, compares, and deletes the
 * temporary folder with what both sides wrote.
 */
using System.Net;
using System.Security.Cryptography;
using Halvor.Plugins.Updates;
using ZResource;

namespace Benchmarks;

static class PublisherDownloads
{
    const int Files = 200, Length = 1 << 20;

    /// <summary>Files of an update, fetched, checked and put in place; beside it a loop that copies each and takes its digest.</summary>
    [Measure("services/download")]
    public static Result Load()
    {
        var folder = Directory.CreateTempSubdirectory("downloads").FullName;
        var content = RandomNumberGenerator.GetBytes(Length);
        using var server = Shared.WebListener.Start(out var address);
        // Not awaited, as it runs for as long as the listener does. Disposing the listener at the
        // end of Load makes the waiting call throw, which Serve takes as its end.
        _ = Serve(server, content);
        // The names differ, but the content and so the digest are the same for all.
        var files = Enumerable.Range(0, Files).Select(i => new ResourceEntry($"{i}.bytes", Length, false, MD5.HashData(content), [])).ToArray();
        var offered = new UpdateFolder(folder, Path.Combine(folder, "arriving"), new(address.TrimEnd('/'), "files"), new(double.MaxValue), 3, 3 << 20);
        using var client = new HttpClient();
        // A file is put in place only after it has been brought. Wait blocks until the last one is
        // done, so the whole download falls into the timing.
        var result = Result.Compare(() => Parallel.ForEachAsync(files, new ParallelOptions { MaxDegreeOfParallelism = 6 }, async (file, stop) =>
            offered.Place(file, await offered.Bring(file, static _ => { }, stop))).Wait(), () =>
        {
            foreach (var file in files)
            {
                var path = Path.Combine(folder, "copy");
                // Both streams are closed before the copy is opened again. File.Create shares the
                // file with nobody, so reading it earlier would fail.
                using (var from = client.GetStreamAsync($"{address}files/{file.Path}").Result)
                using (var to = File.Create(path))
                    from.CopyTo(to);
                using var copy = File.OpenRead(path);
                Assert.True(MD5.HashData(copy).AsSpan().SequenceEqual(file.Md5));
            }
        }, Files, rounds: 3);
        Directory.Delete(folder, true);
        return result;
    }

    static async Task Serve(HttpListener server, byte[] content)
    {
        while (server.IsListening)
        {
            HttpListenerContext request;
            try
            {
                request = await server.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            // Answered on another thread, so the loop can take the next request at once and
            // several downloads run side by side.
            _ = Task.Run(() =>
            {
                // Set before the first write, because the headers go out with it.
                request.Response.ContentLength64 = content.Length;
                request.Response.OutputStream.Write(content);
                request.Response.Close();
            });
        }
    }
}
