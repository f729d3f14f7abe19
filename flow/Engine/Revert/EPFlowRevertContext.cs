using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Weftwright.Logic;

/// <summary>What the finished steps of a quest have done to the world, without what later ones have undone.</summary>
public sealed class EPFlowRevertContext : IObjPooled
{
    ZList<IFlowActionCommand>? revertCmds_;

    /// <summary>In the order in which they were added.</summary>
    public ZList<IFlowActionCommand>? RevertCmds => revertCmds_;

    public void OnRent() => revertCmds_ = ZList<IFlowActionCommand>.Rent(16);

    public void OnRecycle() => ZList<IFlowActionCommand>.Return(ref revertCmds_);

    public void Recycle() => ZObjectPool<EPFlowRevertContext>.Shared.Recycle(this);

    public void AddRevertActionCmd(IFlowActionCommand? cmd)
    {
        if (cmd == null || revertCmds_ == null)
            return;
        for (var i = 0; i < revertCmds_.Count; i++)
            if (revertCmds_[i] is IFlowActionReversibleQuestCommand earlier && earlier.IsOpposite(cmd))
            {
                revertCmds_.RemoveAt(i);
                return;
            }
        revertCmds_.Add(cmd);
    }
}
