using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

/// <summary>Lies dead for as long as the scene's configuration says, and is gone then.</summary>
sealed class EntityCtrlDead : EntityCtrlTimed
{
    bool isDeadEnd_;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        isDeadEnd_ = false;
    }

    public override void OnUpdate(float deltaTime)
    {
        if (isDeadEnd_ || !IsOver)
            return;
        isDeadEnd_ = true;
        ZClientEntityMgr.Instance.RemoveClientEntity(Host.Uuid, EDisappearType.EDisappearDead);
    }

    protected override int DurationOf(IEntityConfig row) => row.DeadDuration;
}
