using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Keeps the player from turning the camera as long as the action runs.</summary>
public partial class EPFlowActionControlCamera
{
    const ulong CameraMoves = 1ul << (int)EInputMask.Zoom | 1ul << (int)EInputMask.Rotation;

    public override void OnEnter()
    {
        base.OnEnter();
        SetIgnored(true);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        SetIgnored(false);
    }

    void SetIgnored(bool isIgnored) =>
        ZIgnoreMgr.Instance.SetInputIgnore(CameraMoves, isIgnored, EIgnoreMaskSource.EFlowActionControlCamera, CurrentFlow!.flowId);
}
