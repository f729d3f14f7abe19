using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// After a jump to another place the player's own state follows that of the server at once.
partial class ZWorld
{
    public void ForceSyncPlayerState(bool canForceSwitchSkill) { }

    public void ForceSyncPlayerPos(Vector3 pos, bool isStickGround, bool isChangeBlock)
    {
        if (ZEntityMgr.Instance.MainEnt is not { } entity)
            return;
        using (var writer = entity.PureComponents.Write<LocalAttrVirtualPosComponent>())
            writer.Value.Value = pos;
        if (isChangeBlock)
            SceneBlockMgr.Instance.TryChangeBlock(null);
    }

    public void ForcePlayerStickGround() { }

    public void ForceInvokeAttrChanged() { }

    public void ForceRefreshAttrs() { }

    public void ForcePlayerAnim() { }
}
