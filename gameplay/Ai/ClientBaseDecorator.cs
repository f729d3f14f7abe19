/*
 * Gives decorators their host entity, looked up by the tree owner's uuid on first use and kept
 * until the behavior completes.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Changes what its child answers.</summary>
public abstract class ClientBaseDecorator : DecoratorTask
{
    protected ZEntity? host_;

    protected Blackboard blackboard_ => (Blackboard)Owner.Blackboard!;

    protected ZEntity? Entity => host_ ??= ZEntityMgr.Instance.GetEntity(Owner.HostUuid);

    public override void OnBehaviorComplete() => host_ = null;
}
