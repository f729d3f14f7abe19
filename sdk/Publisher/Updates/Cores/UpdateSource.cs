using System.Buffers;
using System.Net;
using COM.Corvane.SDK;

namespace Halvor.Plugins.Updates;

/// <summary>A folder of the publisher's server.</summary>
/// <param name="host">A bare name, or a whole address for servers of this machine.</param>
sealed class UpdateSource(string host, string folder)
{
    const int LargestText = 16 << 20, Block = 1 << 16;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(15);

    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    readonly string address = $"{(host.Contains("://") ? host : "https://" + host)}/{folder}/";

    /// <summary>Null when the server has no such file.</summary>
    public async Task<byte[]?> Read(string file, CancellationToken stop)
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(stop);
        late.CancelAfter(patience);
        try
        {
            using var answer = await Ask(file, null, late.Token);
            if (answer.StatusCode == HttpStatusCode.NotFound)
                return null;
            Expect(answer, file);
            await answer.Content.LoadIntoBufferAsync(LargestText, late.Token);
            return await answer.Content.ReadAsByteArrayAsync(late.Token);
        }
        catch (Exception e) when (Translate(e, file, stop) is { } fault)
        {
            throw fault;
        }
    }

    /// <summary>Hands over the bytes from one place of a file to another, block by block.</summary>
    public async Task Read(string file, long from, long to, Func<ReadOnlyMemory<byte>, ValueTask> take, CancellationToken stop)
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(stop);
        late.CancelAfter(patience);
        var block = ArrayPool<byte>.Shared.Rent(Block);
        try
        {
            using var answer = await Ask(file, new(from, to - 1), late.Token);
            Expect(answer, file);
            await using var content = await answer.Content.ReadAsStreamAsync(late.Token);
            // Some servers always begin at the beginning.
            var skipped = answer.StatusCode == HttpStatusCode.PartialContent ? 0 : from;
            for (var left = skipped + to - from; left > 0;)
            {
                var isSkipped = skipped > 0;
                var read = await content.ReadAsync(block.AsMemory(0, (int)Math.Min(Block, isSkipped ? skipped : left)), late.Token);
                if (read == 0)
                    throw new EndOfStreamException();
                left -= read;
                if (isSkipped)
                    skipped -= read;
                else
                    await take(block.AsMemory(0, read));
                late.CancelAfter(patience);
            }
        }
        catch (Exception e) when (Translate(e, file, stop) is { } fault)
        {
            throw fault;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(block);
        }
    }

    Task<HttpResponseMessage> Ask(string file, System.Net.Http.Headers.RangeHeaderValue? range, CancellationToken stop)
    {
        var url = address + string.Join('/', file.Split('/').Select(Uri.EscapeDataString));
        if (!PublisherServer.IsSafe(url))
            throw new HttpRequestException($"{url} is no safe address.");
        var question = new HttpRequestMessage(HttpMethod.Get, url);
        question.Headers.Range = range;
        return client.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, stop);
    }

    static void Expect(HttpResponseMessage answer, string file)
    {
        if (!answer.IsSuccessStatusCode)
            throw UpdateFault.Refused(file, (int)answer.StatusCode);
    }

    /// <summary>Null for what is no fault of the line.</summary>
    static UpdateFault? Translate(Exception e, string file, CancellationToken stop) => e switch
    {
        OperationCanceledException when !stop.IsCancellationRequested => UpdateFault.Late(file),
        HttpRequestException or IOException => UpdateFault.Broken(file, e),
        _ => null,
    };
}
