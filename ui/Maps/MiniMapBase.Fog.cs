namespace Orvex.ZUi;

// What the player has not found yet lies in fog.
partial class MiniMapBase
{
    /// <summary>The lists stay the caller's. Together they name each region of the land once.</summary>
    public async VeltTask AsyncSetMapMask(int sceneId, ZList<int> unlockingIndex, ZList<int> lockIndex, ZList<int> unlockIndex)
    {
        if (mapBgImg_ is not { } picture || mapBgImgMask_ is not { } fog || combineRegion is not { } regions)
            return;
        try
        {
            fog.Texture = picture.Texture;
            (regions.unlockingIndex, regions.lockIndex, regions.unlockIndex) = ([.. unlockingIndex], [.. lockIndex], [.. unlockIndex]);
            await regions.GetCombineTexture(sceneId);
            fog.Enabled = true;
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            ZDebug.LogError(e, "[MiniMapBase] AsyncSetMapMask Error");
            throw;
        }
    }

    public void SetMapMask(int sceneId, ZList<int> unlockingIndex, ZList<int> lockIndex, ZList<int> unlockIndex, Action? callback, Action<Exception>? onException) =>
        AsyncSetMapMask(sceneId, unlockingIndex, lockIndex, unlockIndex).Deliver(callback, onException);

    public void PlayMapMaskAnim(Vector2 screenPos, bool isAllUnlock, Action? callback) => uIMistUnlockMapClass?.DoUnlockAnim(screenPos, isAllUnlock, callback);

    public void StopMapMaskAnim() => uIMistUnlockMapClass?.StopUnlockAnim();

    public void SetCloudUnlockState(bool isAllUnlock) => uIMistUnlockMapClass?.SetCloudUnlockState(isAllUnlock);

    /// <summary>The fog of an earlier picture does not lie on the next.</summary>
    protected void CancelLoadMask()
    {
        combineRegion?.CancelLoad();
        HideFog();
    }

    void HideFog()
    {
        if (mapBgImgMask_ is { } fog)
            (fog.Texture, fog.Enabled) = (null, false);
    }
}
