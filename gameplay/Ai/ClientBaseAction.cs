using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Does something to the one whom the tree leads, its host, or to the player.</summary>
public abstract class ClientBaseAction : ActionTask
{
    protected ZEntity? host_;

    protected Blackboard blackboard_ => (Blackboard)Owner.Blackboard!;

    protected ZEntity? Entity => host_ ??= ZEntityMgr.Instance.GetEntity(Owner.HostUuid);

    public override void OnBehaviorComplete() => host_ = null;
}
