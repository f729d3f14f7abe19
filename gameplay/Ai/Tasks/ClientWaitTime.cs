/*
 * Settles on a waiting time at the start, adds up DeltaTime until that is reached, and clears both
 * at the end.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Waits for some time between two, or the shorter one.</summary>
public sealed class ClientWaitTime : ClientBaseAction
{
    public SharedVariable<float> MinDuration = new(5);
    public SharedVariable<float> MaxDuration = new(-1);
    public SharedVariable<bool> RandomDuration = new();

    float RealDuration, ElapsedTime;

    /// <summary>
    /// NextSingle gives 0 up to just below 1: between 2 and 6, a draw of 0.5 waits 2 + 0.5 * 4 = 4
    /// seconds.
    /// </summary>
    public override void OnStart() =>
        RealDuration = RandomDuration.Value ? MinDuration.Value + Random.Shared.NextSingle() * (MaxDuration.Value - MinDuration.Value) : MinDuration.Value;

    public override TreeStatus OnUpdate()
    {
        ElapsedTime += blackboard_.DeltaTime;
        return RealDuration < 0 || ElapsedTime < RealDuration ? TreeStatus.Running : TreeStatus.Success;
    }

    public override void OnEnd() => RealDuration = ElapsedTime = 0;
}
