/*
 * Turns the server's progress data into values of the entity's EntityProgressComponent, and hides
 * the bar when told to or when the buff ends. An entity without that component is left alone.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A bar over the one who has the buff.</summary>
public sealed class BuffEffectEntityProgress : BuffEffectProcess
{
    const float None = -1;

    public override void Recycle() => ZObjectPool<BuffEffectEntityProgress>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        var progress = new BuffProgressShowInfo();
        progress.MergeFrom(data);
        // A bar meant only for its owner is dropped unless the host is the player.
        if (progress.IsOnlySelf && !Host.IsPlayer || !Host.PureComponents.Has<EntityProgressComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<EntityProgressComponent>(Host);
        ref var bar = ref writer.Value;
        // Closing comes first; a change of about 0 means a full setting of value, speed and
        // target, and another change leaves those three as they are.
        if (progress.IsClose)
            Hide(ref bar);
        else if (VeltEngine.Mathf.Approximately(progress.ChangeValue, 0))
            (bar.Value, bar.Speed, bar.TargetValue) = (progress.Last, progress.Speed, progress.Value);
        else
            bar.ChangeValue = progress.ChangeValue;
    }

    protected override void Stop()
    {
        // Asked again, as the component may be gone by the time the buff ends.
        if (!Host.PureComponents.Has<EntityProgressComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<EntityProgressComponent>(Host);
        Hide(ref writer.Value);
    }

    static void Hide(ref EntityProgressComponent bar) => (bar.Value, bar.Speed, bar.TargetValue, bar.ChangeValue) = (None, 0, None, 0);
}
