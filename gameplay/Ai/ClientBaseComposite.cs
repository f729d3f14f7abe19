/*
 * Gives composite tasks their tree's blackboard and its host entity, looked up on first use and
 * dropped when the behaviour completes.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Chooses among its children.</summary>
public abstract class ClientBaseComposite : CompositeTask
{
    protected ZEntity? host_;

    protected Blackboard blackboard_ => (Blackboard)Owner.Blackboard!;

    /// <summary>
    /// A lookup that finds nobody isn't kept, so the next read tries again.
    /// </summary>
    protected ZEntity? Entity => host_ ??= ZEntityMgr.Instance.GetEntity(Owner.HostUuid);

    public override void OnBehaviorComplete() => host_ = null;
}
