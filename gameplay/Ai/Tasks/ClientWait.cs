/*
 * Adds up the blackboard's DeltaTime until the sum reaches Duration.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Waits so many seconds; below 0 for ever.</summary>
public sealed class ClientWait : ClientBaseAction
{
    public SharedVariable<float> Duration = new(5);

    float ElapsedTime;

    public override TreeStatus OnUpdate()
    {
        ElapsedTime += blackboard_.DeltaTime;
        return Duration.Value < 0 || ElapsedTime < Duration.Value ? TreeStatus.Running : TreeStatus.Success;
    }

    /// <summary>
    /// Without this, a second run of the same task would begin with the old sum.
    /// </summary>
    public override void OnEnd() => ElapsedTime = 0;
}
