/*
 * Asks OnUpdate again, without OnStart or OnEnd, and compares the settled answer with Result.
 */
namespace VeltEngine.Behaviors;

/// <summary>Tests something, at once.</summary>
public abstract class ConditionTask : TreeTask
{
    internal override bool HasChanged(bool isWatched) => isWatched && Result != TreeStatus.Inactive && Settled(OnUpdate()) != Result;
}
