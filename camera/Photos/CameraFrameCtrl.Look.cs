/*
 * Passes the photo mode's settings on to the camera manager: colours, depth of field, framing,
 * filter and who is visible. Most methods hand over a single value and do nothing while Cameras is
 * null. Focus also has state of its own: either a fixed place or the player, whom FollowPlayer
 * tracks from Update each frame.
 */
using VeltEngine;

namespace Orvex.ZGame;

// One method for each slider and switch of the photo mode.
partial class CameraFrameCtrl
{
    public Vector3 FocusTargetPos;

    /// <summary>
    /// True while the focus follows the player. SetFocusOnPlayer sets it; a fixed place or
    /// switching depth off clears it.
    /// </summary>
    bool isPlayerSharp_;

    public void SetExposure(float value) => Cameras?.SetColorAdjustmentsValue(true, EFrameCtrType.Exposure, value);

    public void SetContrast(float value) => Cameras?.SetColorAdjustmentsValue(true, EFrameCtrType.Contrast, value);

    public void SetSaturation(float value) => Cameras?.SetColorAdjustmentsValue(true, EFrameCtrType.Saturation, value);

    public void SetFocus(float value) => Cameras?.SetDofValue(true, EFrameCtrType.Focus, value);

    public void SetAperture(float value) => Cameras?.SetDofValue(true, EFrameCtrType.Aperture, value);

    public void SetBlurRadius(float value) => Cameras?.SetDofValue(true, EFrameCtrType.BlurRadius, value);

    public void SetNearBlend(float value) => Cameras?.SetDofValue(true, EFrameCtrType.NearBlend, value);

    public void SetFarBlend(float value) => Cameras?.SetDofValue(true, EFrameCtrType.FarBlend, value);

    public void SetFocusTargetPos(float x, float y, float z)
    {
        // Without this the next Update would move the focus back to the player.
        isPlayerSharp_ = false;
        FocusOn(new(x, y, z));
    }

    /// <summary>Wherever he goes, until the blur ends.</summary>
    public void SetFocusOnPlayer()
    {
        isPlayerSharp_ = true;
        // Focuses at once instead of waiting for the next Update.
        FollowPlayer();
    }

    void FollowPlayer()
    {
        // Without a player the focus stays at its last place, and following resumes when there is
        // one again.
        if (isPlayerSharp_ && ZEntityMgr.Instance.PlayerEnt is { } player)
            FocusOn(player.GetAttrGoPosition());
    }

    void FocusOn(Vector3 place)
    {
        FocusTargetPos = place;
        // The place travels in the last argument; the 0 only fills the slot that the other
        // settings use for their number.
        Cameras?.SetDofValue(true, EFrameCtrType.FocusTargetPos, 0, place);
    }

    /// <summary>
    /// The offset goes to the kind of photo in use, so CameraState has to be set before; the angle
    /// below is sent without a kind.
    /// </summary>
    public void SetHorizontal(float value) => Cameras?.SetLookAtOffset(CameraState, ETrackOffsetType.X, value);

    public void SetVertical(float value) => Cameras?.SetLookAtOffset(CameraState, ETrackOffsetType.Y, value);

    public void SetAngle(float value) => Cameras?.SetCmFreeLook(ECmFreeLookType.Dutch, value);

    public void SetDepthTog(bool value)
    {
        // Switching off ends the following, but switching on doesn't start it: true leaves the
        // flag as it was.
        isPlayerSharp_ &= value;
        Cameras?.SetDepthTogValue(EDepthTog.Depth, value);
    }

    public void SetFocusTog(bool value) => Cameras?.SetDepthTogValue(EDepthTog.Focus, value);

    public void SetIsFocusTarget(bool value) => Cameras?.SetDepthTogValue(EDepthTog.FocusTarget, value);

    public void SetUICameraFocus(bool isfocus, float focus = 0, float aperture = 0)
    {
        SetFocusTog(isfocus);
        SetDepthTog(isfocus);
        SetIsFocusTarget(isfocus);
        // When switching off, focus and aperture are ignored and their last values stay. Following
        // the player has ended too, through SetDepthTog.
        if (!isfocus)
            return;
        SetFocus(focus);
        SetAperture(aperture);
    }

    /// <summary>The colours change once the filter is loaded.</summary>
    public VeltTask SetFilterAsync(string value)
    {
        // The load is not awaited: the returned task is already complete, so awaiting it does not
        // mean that the filter is visible.
        Cameras?.SetcolorGradFilterValueAsync(true, CameraLutPublicPath + value).Forget();
        return VeltTask.Completed;
    }

    public VeltTask SetDefineFilterAsync()
    {
        Cameras?.CancelColorGradeFilterValue();
        return VeltTask.Completed;
    }

    /// <summary>The colours are as before; the mode goes on.</summary>
    public void ReductionFrameData()
    {
        // Only exposure, contrast, saturation and the filter go back; focus, offsets and hidden
        // groups stay as the player set them.
        SetExposure(before_.Exposure);
        SetContrast(before_.Contrast);
        SetSaturation(before_.Saturation);
        SetDefineFilterAsync().Forget();
    }

    /// <summary>Hiding counts: who is hidden twice has to be shown twice.</summary>
    public void SetEntityShow(int type, bool isShow)
    {
        // The numbers come from the caller. One without a case, such as 5 or 8, does nothing, and
        // neither does 1 while there is no player.
        switch (type)
        {
            case 1 when ZEntityMgr.Instance.PlayerEnt is { } player:
                ZEntityHelper.SetModelRenderVisible(player, isShow, EVisibleSource.ETakePhotos);
                break;
            case 2: Show(EntityRenderLayerHideType.Friend); break;
            case 3: Show(EntityRenderLayerHideType.Team); break;
            case 4: Show(EntityRenderLayerHideType.Union); break;
            case 6: Show(EntityRenderLayerHideType.Nearby); break;
            case 7: Show(EntityRenderLayerHideType.Npc); break;
            case 9: Show(EntityRenderLayerHideType.Monster); break;
            case 10: ShowWeapon(isShow); break;
            case 11: Show(EntityRenderLayerHideType.OtherPlayer); break;
            case 12: Show(EntityRenderLayerHideType.Collection); break;
            case 13: Show(EntityRenderLayerHideType.CameraTeamMember); break;
        }

        // Hides under the photo mode's own source, so each hide has to be matched by a show from
        // here with the same group.
        void Show(EntityRenderLayerHideType group) => ZEntityMgr.Instance.SetRenderVisibleByType(group, isShow, source: EVisibleSource.ETakePhotos);
    }

    /// <summary>
    /// Weapons go by their own component and source, apart from the groups above; without a player
    /// or that component nothing happens.
    /// </summary>
    static void ShowWeapon(bool isShow) =>
        ZEntityMgr.Instance.PlayerEnt?.GetComponent<WeaponComp>()?.ChangeWeaponVisible(isShow, EModelAlphaSourceType.EPhoto);

    /// <summary>Scripts of older screens call it.</summary>
    public void SetEModelAnimTimeSwitch() { }
}
