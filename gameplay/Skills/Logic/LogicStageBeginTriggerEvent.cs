using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Fired by its own stage alone, once, while that begins.</summary>
public sealed class LogicStageBeginTriggerEvent : LogicStageTriggerEvent
{
    public override void RegisterTiming() { }

    public override void UnregisterTiming() { }

    protected override void ReturnToPool() => ZObjectPool<LogicStageBeginTriggerEvent>.Shared.Recycle(this);
}
