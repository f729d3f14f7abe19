/*
 * Publishes one talk event for the host at the start, then keeps running until its time is over.
 */
using Orvex.Util;
using Orvex.ZGame;
using Tiderun;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Says a line over the host's head.</summary>
public sealed class ClientPopHudText : ClientBaseAction
{
    public SharedVariable<int> ConfigId = new();
    public SharedVariable<float> Duration = new();

    /// <summary>
    /// A point in time, no countdown: started at 100 with Duration 3 it is 103, and the first later
    /// frame ends the task.
    /// </summary>
    double timer_;

    public override void OnStart()
    {
        timer_ = ZTimeUtils.FrameTime + Duration.Value;
        GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(new(Entity, OnHudTalkData.Default with { CfgId = ConfigId.Value, Duration = Duration.Value, TalkType = EHudTalkType.ChatBubble }));
    }

    public override TreeStatus OnUpdate() => ZTimeUtils.FrameTime > timer_ ? TreeStatus.Success : TreeStatus.Running;
}
