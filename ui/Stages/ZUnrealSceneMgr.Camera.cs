/*
 * Changes view, look point, screen place and zoom range by one pattern: fetch a template by its
 * id, write the values into it, then have CameraManager execute or open it. If the template is
 * missing or of another type, the call does nothing. Points are given relative to the stage and
 * become world positions in SetLookAt. FollowZoom turns the present zoom into a height between
 * nearLook_ and farLook_, which callers set directly or through the entry of the scene's
 * configuration that zoomIndex_ selects.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZUi;

// Steers the stage's camera by filling in templates of its state.
partial class ZUnrealSceneMgr
{
    /// <summary>
    /// Each kind of change has a template to itself, so filling one in leaves the values of the
    /// others alone.
    /// </summary>
    const int ScreenPlace = 10000, View = 10001, LookPoint = 10002, ZoomRange = 10003;

    static readonly Vector2 usualScreenPlace = new(0.5f, 0.55f);

    Vector4 lookLimits_;
    /// <summary>
    /// nearLook_ belongs to nearZoom_ and farLook_ to farZoom_; FollowZoom interpolates between
    /// these two pairs.
    /// </summary>
    float farLook_, nearLook_, farZoom_, nearZoom_;
    bool canOffsetLook_, isLookFollowingZoom_;
    int zoomIndex_;

    /// <summary>The point looked at stays within limits.</summary>
    public bool limitLookAt { get; set; }

    public void SetUnrealConfig(ZUnrealSceneConfig? sceneConfig)
    {
        if (sceneConfig is null || !sceneConfig)
        {
            ZDebug.LogError("not set unrealSceneConfig, please check path");
            return;
        }
        if (Template(View) is not { DataConfigBaseTemplate: Data_P_ZG_CameraMovementDataField_Config data } template)
            return;
        SetLookAt(data, sceneConfig.lookAtPos);
        (data.CameraRotX.Value, data.CameraRotY.Value, data.CurZoom.Value) = (sceneConfig.XAxis, sceneConfig.YAxis, sceneConfig.CameraZoom);
        // Only the lens depends on this type of control; with any other, position, angles and zoom
        // are still applied.
        if (template.ControlConfigBaseTemplate is Control_C_CamrigFreeLook_Config { m_Lens: { } lens })
            lens.FieldOfView.Value = sceneConfig.fov;
        // Runs once all values are written. The screen place follows through its own template,
        // with a duration of 0.
        CameraManager.Instance.ExecuteLogicInnerTemplateById(View);
        SetUnrealCameraScreenXY(usualScreenPlace, 0);
    }

    /// <param name="time">below 0 it takes as long as ever</param>
    public void SetUnrealCameraScreenXY(Vector2 offset, float time)
    {
        if (Template(ScreenPlace) is not { } template)
            return;
        var aim = new Control_C_CamrigComposer_Config();
        (aim.m_ScreenX.IsUse, aim.m_ScreenX.Value, aim.m_ScreenY.IsUse, aim.m_ScreenY.Value) = (true, offset.X, true, offset.Y);
        template.ControlConfigBaseTemplate = aim;
        if (time >= 0)
            template.duration = time;
        CameraManager.Instance.ExecuteLogicInnerTemplateById(ScreenPlace);
    }

    public void SetLookAtLocalPos(Vector3 pos)
    {
        // Only x and y are limited, z passes as it is. With least and most x at -1 and 1, an x of
        // 1.4 becomes 1.
        if (limitLookAt)
            pos = new(Within(pos.X, lookLimits_.X, lookLimits_.Y), Within(pos.Y, lookLimits_.Z, lookLimits_.W), pos.Z);
        if (Template(LookPoint)?.DataConfigBaseTemplate is not Data_P_ZG_CameraMovementDataField_Config data)
            return;
        SetLookAt(data, pos);
        CameraManager.Instance.ExecuteLogicInnerTemplateById(LookPoint);

        static float Within(float value, float least, float most) => value < least ? least : value > most ? most : value;
    }

    /// <summary>Cutscenes call it; the stage's camera follows its own point.</summary>
    public void SetLookAtWorldPos(Vector3 pos) { }

    /// <summary>
    /// Adds the stage's origin: if that were (100, 0, 0), the local point (0, 1.5, 0) would be
    /// written as (100, 1.5, 0).
    /// </summary>
    void SetLookAt(Data_P_ZG_CameraMovementDataField_Config data, Vector3 local)
    {
        var world = local + INIT_SCENE_POS;
        (data.LookAtPosX.Value, data.LookAtPosY.Value, data.LookAtPosZ.Value) = (world.X, world.Y, world.Z);
    }

    /// <summary>
    /// The offset is taken away, not added: with the point at a height of 1.4, an offset of 0.2 in
    /// y makes the camera look at 1.2.
    /// </summary>
    public void UpdateLookAt(Vector3 offset)
    {
        if (lookAt_ is { } look && look)
            SetLookAtLocalPos(look.LocalPosition - offset);
    }

    public void SetLimitLookAtEnable(bool enable) => limitLookAt = enable;

    /// <param name="bounds">least and most x, least and most y</param>
    public void SetLookAtLimitBounds(Vector4 bounds) => lookLimits_ = bounds;

    public void SetUnrealSceneCameraZoomRange(float minZoom, float maxZoom)
    {
        if (Template(ZoomRange)?.DataConfigBaseTemplate is not Data_P_ZG_CameraMovementDataField_Config data)
            return;
        (data.ZoomMin.IsUse, data.ZoomMin.Value, data.ZoomMax.IsUse, data.ZoomMax.Value) = (true, minZoom, true, maxZoom);
        // Comes after the values, so that the template is opened with the new range already in it.
        SwitchZoomRange(true);
    }

    public void RestUnrealSceneCameraZoomRange() => SwitchZoomRange(false);

    static void SwitchZoomRange(bool isOpen)
    {
        var (opens, ids) = (ZList<bool>.Rent(), ZList<int>.Rent());
        opens.Add(isOpen);
        ids.Add(ZoomRange);
        CameraManager.Instance.SwitchCameraTemplate(opens, ids);
        // Both lists are rented for this one call and must not be used once they are back in the
        // pool.
        ZList.Return(ref opens!);
        ZList.Return(ref ids!);
    }

    /// <summary>Camera moves mind the model's own offsets from now on.</summary>
    public Vector2 GetLookAtOffsetByModelId(int modelId)
    {
        // Can only turn the flag on, and only if the scene has a configuration;
        // SetCameraLookAtEnable(false) turns it off.
        canOffsetLook_ |= config_.Value != null;
        return GetZoomAutoChangeLookAtOffsetByModelId(modelId);
    }

    /// <summary>
    /// Zero if there is no configuration or the model is not listed, so adding the result to a
    /// height changes nothing.
    /// </summary>
    public Vector2 GetZoomAutoChangeLookAtOffsetByModelId(int modelId) => config_.Value?.ZoomAutoChangeLookAtDict.GetValueOrDefault(modelId) ?? default;

    public void SetCameraLookAtEnable(bool enable) => canOffsetLook_ = enable;

    /// <summary>Who comes nearer looks at the face, who goes back sees the whole body.</summary>
    public void SetAutoChangeLook(bool enable) => isLookFollowingZoom_ = enable;

    public void SetZoomAutoChangeConfigIndex(int index) => zoomIndex_ = index;

    public void SetZoomAutoChangeLookAtByOffset(float maxOffset, float minOffset)
    {
        // As uint a negative index becomes huge (-1 is 4294967295), so one comparison rejects it
        // along with any index past the end, and the heights stay as they were. With Z 1.4 and W
        // 0.9, offsets of 0.1 and 0.2 give 1.5 near by and 1.1 far away.
        if (config_.Value is { } config && (uint)zoomIndex_ < (uint)config.ZoomAutoChangeLookAtParams.Count && config.ZoomAutoChangeLookAtParams[zoomIndex_] is var heights)
            SetZoomAutoChangeLookAt(heights.Z + maxOffset, heights.W + minOffset);
    }

    /// <param name="maxLookatHeight">near by</param>
    /// <param name="minLookatHeight">far away</param>
    public void SetZoomAutoChangeLookAt(float maxLookatHeight, float minLookatHeight) => (nearLook_, farLook_) = (maxLookatHeight, minLookatHeight);

    public void SetZoomAutoChangeLookAtZoomRange(float maxZoom, float minZoom) => (farZoom_, nearZoom_) = (maxZoom, minZoom);

    void FollowZoom()
    {
        if (lookAt_ is not { } look || !look)
            return;
        var (zoom, at) = (CameraManager.Instance.GetUnrealCameraZoom(), look.LocalPosition);
        // Testing both ends first keeps equal zooms away from the division. With near 2 looking at
        // 1.4 and far 6 looking at 1, a zoom of 3 is a quarter of the way and gives 1.3.
        var height = zoom >= farZoom_ ? farLook_ : zoom <= nearZoom_ ? nearLook_ : Mathf.Lerp(nearLook_, farLook_, (zoom - nearZoom_) / (farZoom_ - nearZoom_));
        // Goes through SetLookAtLocalPos, so the limits hold for this height too.
        SetLookAtLocalPos(new(at.X, height, at.Z));
    }

    /// <summary>Plays the camera templates that the scene's configuration lists under a key. Nobody is told of their end.</summary>
    public void DoCameraAnimLookAtOffset(string keyName, Vector3 offset, Action? callBack = null)
    {
        if (config_.Value is not { } config || !config.LookAtCameraList.TryGetValue(keyName, out var templates))
            return;
        var cameras = CameraManager.Instance;
        // The offset goes into the context before the move is invoked, so that it is there when
        // the move starts. While the flag is off, the caller's offset is passed over.
        if (canOffsetLook_)
        {
            cameras.SetContextMember(EContextMember.LookAtPosXExtra, offset.X);
            cameras.SetContextMember(EContextMember.LookAtPosYExtra, offset.Y);
            cameras.SetContextMember(EContextMember.LookAtPosZExtra, offset.Z);
        }
        // The spread makes a new collection, so the configuration's own list is not handed out.
        cameras.CameraInvoke(ECameraState.UnrealScene, true, [.. templates.ids]);
    }

    /// <inheritdoc cref="DoCameraAnimLookAtOffset"/>
    public void DoCameraAnim(string keyName, int offsetKey, Action? callBack = null) =>
        DoCameraAnimLookAtOffset(keyName, lookOffsets_?.modelLookatOffset.GetValueOrDefault(offsetKey) ?? default, callBack);

    static CameraMovementConfig? Template(int id) => CameraManager.Instance.GetTemporaryConfigById(ECameraState.UnrealScene, id);
}
