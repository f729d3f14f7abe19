using DAraz;
using Quilmet.ZRpc;
using VeltEngine;

namespace Orvex;

/// <summary>What the server has said about a change of scene, until the steps that wait for it take it.</summary>
public sealed class SceneSwitchNotifyQueue
{
    /// <summary>A server that has been out of reach for so many seconds will not answer any more.</summary>
    internal static double LongestSilence { get; set; } = 90;

    /// <summary>A server that is there answers within this time.</summary>
    public const long LongestWaitMs = 90_000;

    readonly Queue<(SceneSwitchWaitType Type, object? Payload)> _queue = new();
    Action<SceneSwitchWaitType, object?>? _notifyHook;

    /// <summary>What nobody waits for any more.</summary>
    public SceneSwitchWaitType IgnoreTypes { get; set; }

    /// <summary>Whether the next notice of the type is still waited for.</summary>
    public bool IsOpenFor(SceneSwitchWaitType type) => !IsIgnored(type) && _queue.All(notice => notice.Type != type);

    /// <returns>False when it is dropped.</returns>
    public bool QueueNotify(SceneSwitchWaitType type, object? payload)
    {
        _notifyHook?.Invoke(type, payload);
        if (IsIgnored(type))
            return false;
        _queue.Enqueue((type, payload));
        return true;
    }

    public bool IsIgnored(SceneSwitchWaitType type) => (IgnoreTypes & type) == type;

    public void Ignore(SceneSwitchWaitType type) => IgnoreTypes |= type;

    public void UnIgnore(SceneSwitchWaitType type) => IgnoreTypes &= ~type;

    /// <summary>Shows each notice before it is queued, those that wait already at once.</summary>
    public void SetNotifyHook(Action<SceneSwitchWaitType, object?>? hook)
    {
        _notifyHook = hook;
        if (hook == null)
            return;
        foreach (var (type, payload) in _queue.ToArray())
            hook(type, payload);
    }

    /// <summary>Any other notice that comes first is a failure, unless it is ignored.</summary>
    /// <param name="consume">False to leave the notice for the next step.</param>
    /// <param name="timeoutMs">-1 for none</param>
    public async VeltTask<(SceneSwitchWaitType Type, object? Payload)> WaitForNotifyAsync(SceneSwitchWaitType mask, uint cancelToken, bool consume, long timeoutMs)
    {
        var (start, isConnected) = (Time.RealtimeSinceStartupDouble, true);
        for (var heard = start; ;)
        {
            ZCancelSource.EnsureNotCanceled(cancelToken);
            if (_queue.TryPeek(out var notice))
            {
                if ((notice.Type & ~mask) == 0)
                    break;
                if (!IsIgnored(notice.Type))
                    throw new InvalidOperationException($"waitType not match expected:{mask} actual:{notice.Type}");
                _queue.Dequeue();
                continue;
            }
            await VeltTask.Yield();
            var now = Time.RealtimeSinceStartupDouble;
            if (timeoutMs >= 0 && now - start > timeoutMs / 1000.0)
                throw new TimeoutException($"waitType time out:{mask}");
            var wasConnected = isConnected;
            isConnected = ZRpcCtrl.Instance.IsConnected(ChannelType.World);
            if (isConnected)
                heard = now;
            else if (wasConnected)
                // The answer comes only over a new connection.
                WorldEchoPauseResumeControl.Pause(false);
            else if (now - heard > LongestSilence)
                throw new LoadSceneException($"[SceneSwitch]The server is out of reach, waitType:{mask}", (int)SceneSwitchExceptionCode.ConnectWorldFailed);
        }
        ZCancelSource.ReleaseToken(cancelToken);
        return consume ? _queue.Dequeue() : _queue.Peek();
    }

    public void ConsumeNotify(SceneSwitchWaitType waitType)
    {
        if (!_queue.TryPeek(out var notice))
            throw new InvalidOperationException("no message to consume");
        if ((notice.Type & ~waitType) != 0)
            throw new InvalidOperationException($"waitType not match expected:{waitType} actual:{notice.Type}");
        _queue.Dequeue();
    }
}
