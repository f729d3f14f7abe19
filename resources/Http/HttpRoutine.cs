/*
 * Carries out one web request, with repetitions, and turns the outcome into an HttpResponse.
 * SendData calls Send for each attempt and hands a finished one to Answer, which picks text, bytes
 * or a file path. Textures fetched by GET are written to a part file first and renamed once the
 * answer is complete. Cancellation and exceptions from Send are not repeated but passed on to the
 * caller.
 */
using Orvex.Scripts;

namespace Orvex.ZGame;

/// <summary>One exchange with a server, repeated while there is no proper answer.</summary>
static class HttpRoutine
{
    /// <summary>
    /// Makes each part name unique, so two downloads of one target do not write to the same file:
    /// the first ends in .1.part, the next in .2.part.
    /// </summary>
    static int lastPart;

    /// <summary>Errors of the server and the line come as a response; a cancelled token is noticed after each attempt.</summary>
    public static async VeltTask<HttpResponse> SendData(HttpRequest request, uint cancelToken)
    {
        var file = request is { IsPost: false, DataType: EHttpGetDataType.ETexture } ? HttpFile.TargetOf(request) : null;
        var part = file == null ? null : $"{file}.{++lastPart}.part";
        try
        {
            // With Retry at 3 the attempts are 0 to 3: four in all, with three pauses of 300 ms
            // between them.
            for (var attempt = 0; ; attempt++)
            {
                using var web = await Send(request, part);
                ZCancelSource.EnsureNotCanceled(cancelToken);
                // Only these two results are repeated. Other errors go to Answer, which reports
                // them at once.
                if (web.Result is not (WebResult.ConnectionError or WebResult.ProtocolError))
                    return Answer(web, request.DataType, file, part);
                if (attempt == HttpMgr.Retry)
                    return HttpResponse.Error(web.Error);
                await VeltTask.Delay(HttpMgr.RetryInterval);
                ZCancelSource.EnsureNotCanceled(cancelToken);
            }
        }
        finally
        {
            // Removes what a failed or cancelled download left. After a successful move there is
            // no such file, and File.Delete then does nothing.
            if (part != null)
                File.Delete(part);
        }
    }

    static async VeltTask<WebRequest> Send(HttpRequest request, string? part)
    {
        WebRequest? web = null;
        try
        {
            web = request.IsPost ? WebRequest.Post(request.Url, request.FormData) : WebRequest.Get(request.Url);
            (web.ExpectContinue, web.Timeout, web.SaveTo) = (request.UseHttpContinue, HttpMgr.TimeOut, part);
            // Downloads to a file get a size limit, and a time limit that is the shorter of the
            // two.
            if (part != null)
                (web.Timeout, web.MaxBytes) = (Math.Min(HttpMgr.TimeOut, PlayerPicture.LongestDownload), PlayerPicture.MostBytes);
            foreach (var (name, value) in request.Headers)
                web.SetHeader(name, value);
            await web.Send();
            return web;
        }
        catch (Exception e)
        {
            // The caller's using only covers a request that was returned, so a failed one is
            // disposed here.
            web?.Dispose();
            ZDebug.LogError($"SendWebRequest Exception! Url={request.Url}, ExceptionMsg={e.Message}");
            throw;
        }
    }

    static HttpResponse Answer(WebRequest web, EHttpGetDataType type, string? file, string? part)
    {
        if (web.Error != null)
            return HttpResponse.Error(web.Error);
        // A file needs exactly 200: a 204 or 206 becomes an error even if web.Error is null.
        if (file != null && web.ResponseCode != 200)
            return HttpResponse.Error("webRequest responseCode error");
        var response = HttpResponse.Rent();
        if (file != null)
        {
            // Only whole answers get the file's name, so that nobody finds a broken one later.
            File.Move(part!, file, true);
            response.Value = file;
        }
        else if (type == EHttpGetDataType.EBinary)
        {
            response.Data = web.Data;
        }
        else
        {
            response.Value = web.Text;
        }
        return response;
    }
}
