/*
 * Works off web requests in order of arrival, a limited number at a time. PushRequestToQueue only
 * lets a request wait; Update moves it to activeRequests_ and starts Exchange, which calls back
 * and leaves its outcome in State. A later Update reads that State, recycles the request and so
 * frees its place. lock_ guards adding and taking a waiting request together with its key, while
 * activeRequests_ is touched by Update alone, without the lock.
 */
namespace Orvex.ZGame;

partial class HttpMgr
{
    readonly Lock lock_ = new();
    readonly Queue<HttpRequest> pendingRequests_ = new(8);
    readonly List<HttpRequest> activeRequests_ = new(8);

    /// <summary>Keys of the waiting requests.</summary>
    readonly HashSet<string> requestKeys_ = [];

    /// <summary>
    /// At least 1, since 0 would let nothing start. A lower value stops no running request; Update
    /// just starts none until enough have ended.
    /// </summary>
    public int MaxConcurrentRequests { get; set => field = Math.Max(1, value); } = 5;

    /// <summary>The request belongs to the queue from here on. <paramref name="onException"/> only hears that it was refused.</summary>
    public void PushRequestToQueue(
        HttpRequest request, uint cancelToken, bool isPost, Action<HttpResponse>? callBackFunc, Action<Exception>? onException, Action<string>? customAction)
    {
        request.IsPost = isPost;
        // The folder is part of the key, so one address with two target folders may wait twice.
        request.RequestKey = request.Url + request.UploadFilePath;
        if (string.IsNullOrEmpty(request.Url))
        {
            Refuse(new ArgumentException("Invalid request"));
            return;
        }
        bool isNew;
        lock (lock_)
        {
            if (isNew = requestKeys_.Add(request.RequestKey))
            {
                (request.ResultAction, request.OnCustomAction, request.CancelToken) = (callBackFunc, customAction, cancelToken);
                pendingRequests_.Enqueue(request);
            }
        }
        // Refused only after the lock is released, because Refuse runs callbacks of the caller.
        if (!isNew)
            Refuse(new InvalidOperationException("Duplicate request detected"));

        void Refuse(Exception reason)
        {
            onException?.Invoke(reason);
            customAction?.Invoke(request.Url);
            request.Recycle();
        }
    }

    public void Update(float deltaTime)
    {
        // Runs backwards, as RemoveAt moves the later entries down.
        for (var i = activeRequests_.Count - 1; i >= 0; i--)
        {
            if (activeRequests_[i].State < EHttpRequestState.Completed)
                continue;
            activeRequests_[i].Recycle();
            activeRequests_.RemoveAt(i);
        }
        while (activeRequests_.Count < MaxConcurrentRequests && TakeNext() is { } request)
        {
            // Set before Exchange starts: it may end without ever waiting, and its final State
            // must not be overwritten.
            request.State = EHttpRequestState.Sending;
            activeRequests_.Add(request);
            Exchange(request).Forget();
        }
    }

    /// <summary>Drops what waits, and tells each request's owner.</summary>
    public void ClearPendingRequests()
    {
        // Owners may ask again at once; their new requests stay.
        for (var left = pendingRequests_.Count; left > 0 && TakeNext() is { } request; left--)
        {
            request.OnCustomAction?.Invoke(request.Url);
            request.Recycle();
        }
    }

    HttpRequest? TakeNext()
    {
        lock (lock_)
        {
            if (!pendingRequests_.TryDequeue(out var request))
                return null;
            // The key goes when the waiting ends, so the same address can be queued again while
            // this request is being sent.
            requestKeys_.Remove(request.RequestKey);
            return request;
        }
    }

    static async VeltTask Exchange(HttpRequest request)
    {
        var state = EHttpRequestState.Failed;
        try
        {
            var response = await HttpRoutine.SendData(request, request.CancelToken);
            response.Url = request.Url;
            request.ResultAction?.Invoke(response);
            // Reached for a response with HasError too. An exception from ResultAction, however,
            // ends below as Failed.
            state = EHttpRequestState.Completed;
        }
        catch (ZCancelException)
        {
            state = EHttpRequestState.Canceled;
            request.OnCustomAction?.Invoke(request.Url);
        }
        catch (Exception e)
        {
            ZDebug.LogError("Http request failed:{0}", e.Message);
            request.OnCustomAction?.Invoke(request.Url);
            request.OnException?.Invoke(e);
        }
        finally
        {
            // Set last, since from here on Update may recycle the request.
            request.State = state;
        }
    }
}
