using DAraz.Interface;
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>Loot flies in an arc from where it was dropped to where it lies.</summary>
public sealed class ItemMoveComp : ZComponent, IUpdate
{
    /// <summary>How far below the middle of the way the centre of the arc is.</summary>
    const float CenterDepth = 0.5f;

    Vector3 startPos_, targetPos_, centerPos_;
    float curTime_, durationTime_;
    bool isLaid_;

    public override void OnCreate() => isLaid_ = false;

    public void Update(float deltaTime)
    {
        // Before the first step what the server says of the way has not arrived.
        if (!isLaid_)
            LayArc();
        if (curTime_ >= durationTime_)
            return;
        Host.MoveModuleComp!.MoveComp.SimpleMoveGo(Vector3.Slerp(startPos_, targetPos_, curTime_ / durationTime_) + centerPos_, false);
        curTime_ += deltaTime;
    }

    void LayArc()
    {
        var (start, target) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualTargetPos());
        (curTime_, durationTime_, isLaid_) = (0, ZGlobalMgr<Global>.Instance.ItemDropTime, true);
        centerPos_ = (start + target) * 0.5f - new Vector3(0, CenterDepth, 0);
        (startPos_, targetPos_) = (start - centerPos_, target - centerPos_);
    }
}
