/*
 * Sends a WebRequest once and turns what happens into its results. Send builds the message, runs
 * Exchange on the thread pool, then yields and only afterwards sets Result and Error. Exchange
 * picks one of two shared clients and either buffers the body into Data or streams it through Save
 * and Copy into a file. Timeout and Abort act through one linked token, which is handed to each of
 * these steps.
 */
using System.Net.Sockets;

namespace VeltEngine;

public sealed partial class WebRequest
{
    /// <summary>
    /// Following redirects is a setting of the handler, not of a message, so there is one client
    /// for each choice.
    /// </summary>
    static readonly HttpClient Following = MakeClient(true), Staying = MakeClient(false);

    /// <summary>Fails only when the request itself is malformed; everything else is told by <see cref="Result"/>.</summary>
    public async VeltTask Send()
    {
        if (sent)
            throw new InvalidOperationException("A request can be sent once.");
        // Set before the message is made, so a request with a malformed address counts as sent
        // too.
        sent = true;
        using var message = create();
        foreach (var (name, value) in headers)
            SetHeader(message, name, value);
        message.Headers.ExpectContinue = ExpectContinue;
        var (result, error) = await Task.Run(() => Exchange(message)).ConfigureAwait(false);
        await VeltTask.Yield();
        (Result, Error) = (result, error);
    }

    static HttpClient MakeClient(bool followRedirects) => new(new SocketsHttpHandler
    {
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),   // so that a changed address is noticed
        UseCookies = false,
        AllowAutoRedirect = followRedirects,
    })
    {
        // HttpClient's own limit of 100 seconds would otherwise cut off longer exchanges; Exchange
        // sets the limit for each request.
        Timeout = System.Threading.Timeout.InfiniteTimeSpan,
    };

    static void SetHeader(HttpRequestMessage message, string name, string value)
    {
        if (message.Headers.TryAddWithoutValidation(name, value) || message.Content == null)
            return;
        // Content headers such as Content-Type are refused by the request's own and land here.
        // Removing first replaces the value given with the body.
        message.Content.Headers.Remove(name);
        message.Content.Headers.TryAddWithoutValidation(name, value);
    }

    async Task<(WebResult, string?)> Exchange(HttpRequestMessage message)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(abort.Token);
        if (Timeout > 0)
            limit.CancelAfter(TimeSpan.FromSeconds(Timeout));
        try
        {
            // Returns once the headers are in, so that the body can still be streamed and its
            // length checked first.
            using var response = await (FollowRedirects ? Following : Staying).SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            ResponseCode = (long)response.StatusCode;
            (answerHeaders, contentHeaders) = (response.Headers, response.Content.Headers);
            var isFailure = ResponseCode >= 300;
            // A failed answer goes to Data even if SaveTo is set, so an error page does not land
            // in the file.
            if (SaveTo == null || isFailure)
            {
                await response.Content.LoadIntoBufferAsync(MaxBytes, limit.Token);
                Data = await response.Content.ReadAsByteArrayAsync(limit.Token);
            }
            else if (await Save(response.Content, SaveTo, MaxBytes == int.MaxValue ? long.MaxValue : MaxBytes, limit.Token) is { } problem)
                return (WebResult.DataError, problem);
            return isFailure ? (WebResult.ProtocolError, $"HTTP {ResponseCode} {response.ReasonPhrase}") : (WebResult.Success, null);
        }
        catch (OperationCanceledException)
        {
            // Both causes cancel the linked token, but only an abort cancels its source, which
            // tells them apart.
            return (WebResult.ConnectionError, abort.IsCancellationRequested ? "Request aborted" : "Request timeout");
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            return (WebResult.ConnectionError, e.Message);
        }
    }

    /// <summary>Gives what is wrong with the file; a broken connection leaves as an exception. Either way no part of it stays.</summary>
    static async Task<string?> Save(HttpContent content, string path, long most, CancellationToken token)
    {
        var isWhole = false;
        FileStream? file = null;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            file = File.Create(path);
            if (!await Copy(content, file, most, token))
                return $"more than {most} bytes";
            await file.FlushAsync(token);
            isWhole = true;
            // Socket errors and HttpIOException pass through to Exchange as connection errors; the
            // other IOExceptions count as trouble with the file.
            return null;
        }
        catch (Exception e) when (e is UnauthorizedAccessException or IOException { InnerException: not SocketException } and not HttpIOException)
        {
            return $"{path} cannot be written: {e.Message}";
        }
        finally
        {
            if (file != null)
            {
                // Closed first, because Windows does not delete a file that is held open like
                // this.
                await file.DisposeAsync();
                if (!isWhole)
                    File.Delete(path);
            }
        }
    }

    static async Task<bool> Copy(HttpContent content, FileStream file, long most, CancellationToken token)
    {
        // An answer without a declared length gives null, which compares as false, and is left to
        // the count below.
        if (content.Headers.ContentLength > most)
            return false;
        await using var body = await content.ReadAsStreamAsync(token);
        var part = new byte[1 << 16];
        for (int read; (read = await body.ReadAsync(part, token)) > 0;)
        {
            // Counts down what is still allowed: with 100 left, 100 bytes pass and 101 give -1,
            // before they are written.
            if ((most -= read) < 0)
                return false;
            await file.WriteAsync(part.AsMemory(0, read), token);
        }
        return true;
    }
}
