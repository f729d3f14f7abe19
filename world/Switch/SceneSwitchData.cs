using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.WorkFlowFramework;
using VeltEngine;
using Zproto;

namespace Orvex;

/// <summary>One change of scene, or one way within a scene: all that its steps share.</summary>
public sealed class SceneSwitchData(WorkFlow<SceneSwitchData> workFlow, int sceneId, long changeFlag)
{
    readonly List<IObjPooled> messages_ = [];
    ZCancelSource? cancelSource_ = ZCancelSource.Rent();

    public WorkFlow<SceneSwitchData> WorkFlow => workFlow;

    /// <summary>What the server names in the end replaces what was asked for.</summary>
    public int SceneId { get; set; } = sceneId;

    /// <summary>A bit for each <see cref="ETransferType"/>.</summary>
    public long ChangeFlag => changeFlag;

    /// <summary>Which copy of the scene the player is in.</summary>
    public int ChannelId { get; set; }

    /// <summary>None for a scene that no server knows of.</summary>
    public SceneSwitchType SwitchType { get; init; }

    public bool HasTransferEffect { get; init; }

    public SceneTableBase? SceneTableConfig { get; set; }

    public SceneSwitchNotifyQueue NotifyQueue { get; } = new();

    public TransferParam? TransferParam { get; set; }

    /// <summary>Came while something else was on its way, and comes after it. The last one counts.</summary>
    public TeleportParams? CacheTeleportParams { get; set; }

    public TeleportParams? InProcessTeleportParams { get; set; }

    /// <summary>Why the change was called off, when the flow itself cannot know.</summary>
    public SceneSwitchExceptionCode ExceptionCode { get; set; }

    public bool IsShowLoadingUI { get; set; }

    /// <summary>All that this change waits for.</summary>
    internal ZCancelSource CancelSource => cancelSource_!;

    internal VeltTaskSource<bool>? Ended { get; init; }

    /// <summary>Keeps a copy of a message until the change has ended.</summary>
    internal T? Keep<T>(T? message) where T : class, IMessage<T>
    {
        var copy = message?.Clone();
        if (copy != null)
            messages_.Add(copy);
        return copy;
    }

    internal void Cancel(SceneSwitchExceptionCode reason = SceneSwitchExceptionCode.None)
    {
        if (reason != SceneSwitchExceptionCode.None)
            ExceptionCode = reason;
        CancelSource.Close();
    }

    internal void End()
    {
        ZCancelSource.Return(ref cancelSource_);
        messages_.ForEach(message => message.Recycle());
        messages_.Clear();
        Ended?.TrySetResult(true);
    }
}
