/*
 * Sets the dialogue camera from the configured template and finishes at once; without a record it
 * merely finishes.
 */
using Orvex.ZGame;

namespace Weftwright.Logic;

/// <summary>Shows whom the player talks with.</summary>
public partial class EPFlowActionDialogueCamera
{
    public override void OnEnter()
    {
        base.OnEnter();
        if (dialogueCameraRes != null)
            ZNpcBehaviourMgr.Instance.SetDialogCameraByConfigId(dialogueCameraRes.cameraTemplate, 0);
        SetToFinish();
    }
}
