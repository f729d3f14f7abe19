namespace Orvex.ZGame;

/// <summary>
/// Talks to web servers. A queue works off requests a few at a time and reports by callbacks; others are sent at once.
/// </summary>
public sealed partial class HttpMgr : ZSingleton<HttpMgr>, ILifecycle, IUpdate
{
    /// <summary>Repetitions after the first attempt.</summary>
    public const int Retry = 3;

    /// <summary>Milliseconds of game time between two attempts.</summary>
    public const int RetryInterval = 300;

    /// <summary>Seconds for one attempt.</summary>
    public static int TimeOut { get; internal set; } = 60;

    public void Init() { }

    /// <summary>What was sent already runs to its end.</summary>
    public void UnInit() => ClearPendingRequests();

    /// <summary>Null when the token was cancelled meanwhile, or without an address.</summary>
    public VeltTask<HttpResponse?> Get(HttpRequest? request, uint cancelToken) => SendNow(request, cancelToken, false);

    public VeltTask<HttpResponse?> Post(HttpRequest? request, uint cancelToken) => SendNow(request, cancelToken, true);

    public void Get(HttpRequest? request, uint cancelToken, Action<HttpResponse?>? onResult, Action<Exception>? onException) =>
        Report(request, cancelToken, false, onResult).Forget(onException);

    public void Post(HttpRequest? request, uint cancelToken, Action<HttpResponse?>? onResult, Action<Exception>? onException) =>
        Report(request, cancelToken, true, onResult).Forget(onException);

    static async VeltTask<HttpResponse?> SendNow(HttpRequest? request, uint cancelToken, bool isPost)
    {
        if (!string.IsNullOrEmpty(request?.Url))
            return await Send(request, cancelToken, isPost);
        ZDebug.LogError("Url is nil");
        return null;
    }

    static async VeltTask Report(HttpRequest? request, uint cancelToken, bool isPost, Action<HttpResponse?>? onResult)
    {
        var response = string.IsNullOrEmpty(request?.Url) ? HttpResponse.Error("Url is null") : await Send(request, cancelToken, isPost);
        onResult?.Invoke(response);
    }

    static async VeltTask<HttpResponse?> Send(HttpRequest request, uint cancelToken, bool isPost)
    {
        request.IsPost = isPost;
        try
        {
            return await HttpRoutine.SendData(request, cancelToken);
        }
        catch (ZCancelException)
        {
            return null;
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            throw;
        }
    }
}
