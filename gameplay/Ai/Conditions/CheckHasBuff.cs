using DAraz;
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Finds out whether a buff lies on somebody; the host if nobody is named. Only the variable tells.</summary>
public sealed class CheckHasBuff : ClientBaseConditional
{
    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<int> BuffId = new();
    public SharedVariable<bool> HasBuff = new();

    public override TreeStatus OnUpdate()
    {
        if ((TargetUuid.Value != 0 ? ZEntityMgr.Instance.GetEntity(TargetUuid.Value) : Entity) is not { } target)
            return Refuse("target");
        if (target.BuffComp is not { } buffs)
            return Refuse("buffComp");
        HasBuff.Value = buffs.HasBuff(BuffId.Value);
        return TreeStatus.Success;
    }

    static TreeStatus Refuse(string what)
    {
        ZDebug.LogError($"CheckHasBuff: {what} is null");
        return TreeStatus.Failure;
    }
}
