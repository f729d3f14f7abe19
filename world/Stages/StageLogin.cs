/*
 * Drops the player entity and the scene attributes on entry, after the common camera and music
 * setup.
 */
using Orvex.ZGame;

namespace Orvex;

public sealed class StageLogin() : StageWithCamera(EStageType.Login)
{
    public override void OnEnterStage(int toSceneID)
    {
        base.OnEnterStage(toSceneID);
        ZEntityMgr.Instance.ClearPlayer();
        ZWorld.Instance.ResetSceneAttrs();
    }
}
