/*
 * Borrows the player's camera and light for a talk and gives them back. Init notes the camera's
 * position, rotation and field of view, then switches CameraManager to the talk; UnInit restores
 * from these values and releases the speakers. initDirty_ is true between the two, so repeating
 * either call does nothing. In between, the view's script moves the camera, narrows what is seen
 * and switches the talk's light on, which SetWeatherMix blends from the world's weather and
 * volumeMixData_.
 */
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Camrig;
using VeltEngine.Timeline;
using static Orvex.ZGame.CameraManager.ECameraCullingType;

namespace Orvex.ZUi;

/// <summary>Lets people talk face to face with the player: takes the camera and the light, and stands models of the speakers before it. A view's script leads it.</summary>
public sealed partial class ZModelTalk : VeltBehaviour
{
    public const string DEFAULT_NAME = "ZModelTalk";
    public const string SHORT_NAME = "ModelTalk";

    const float TALK_FOV = 15;

    public Volume? volume_;
    public VolumeMixData volumeMixData_;
    bool initDirty_;
    Vector3 initialPos_;
    Quaternion initialRot_;
    float initialFOV_;
    ZFarshoreWeatherParamsVolume? weatherParamsVolume_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    static CameraManager Cameras => CameraManager.Instance;

    /// <summary>A cutscene that rests behind the talk has the picture still.</summary>
    static CamrigCameraBase? CutsceneCamera => Cameras.Brain?.ActiveVirtualCamera is { } seen && seen.Scenode.GetComponentInParent<TimelineDirector>() != null ? seen : null;

    /// <summary>
    /// Null as soon as one link of the chain is missing; the world's light is then neither read nor
    /// switched.
    /// </summary>
    static Volume? World => FarshoreEnvInterface.instance?.EnvMgr?.ControlVolumn;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        (initialPos_, initialRot_, initialFOV_) = (Cameras.MainCamTrans!.Position, Cameras.MainCamTrans.Rotation, GetCameraFOV());
        // Has to follow the reading above, which must catch the camera before the talk takes it
        // over. The talk's camera then starts from that same position and rotation.
        Cameras.GoToModelTalk();
        SetCameraTrans(initialPos_, initialRot_);
        // Without a volume weatherParamsVolume_ stays null, and SetWeatherMix returns at once.
        if (volume_ is not { } volume)
            return;
        weatherParamsVolume_ = volume.Profile is { } profile && profile.TryGet<ZFarshoreWeatherParamsVolume>(out var found) ? found : null;
        // Off until SetTalkCameraParamActive(true), so the world's light holds until then.
        volume.Enabled = false;
    }

    public void AsyncInit(Action? onLoad = null, Action<Exception>? onException = null) => VeltTask.Completed.Deliver(onLoad, onException);

    public void UnInit()
    {
        // OnDestroy comes here too, so a talk that never began or has already ended must not move
        // the camera to values that Init did not note for it.
        if (!initDirty_)
            return;
        initDirty_ = false;
        QualityGradeSetting.UseExtendRenderScale = false;
        ClearAll();
        // Position and lens go back before EndModelTalk, because SetCameraFOV writes to whichever
        // rig is current at that moment.
        ResetCameraTrans();
        SetTalkCameraParamActive(false);
        Cameras.EndModelTalk();
        Cameras.ResetCullingMask(ModelTalk);
        weatherParamsVolume_ = null;
    }

    protected override void OnDestroy() => UnInit();

    /// <summary>
    /// Moves the cutscene's camera along with the talk's own, because that is the one in the
    /// picture while a cutscene rests behind the talk.
    /// </summary>
    public void SetCameraTrans(Vector3 postion, Quaternion rotation)
    {
        Cameras.SetModelTalkCameraTrans(postion, rotation);
        CutsceneCamera?.Transform.SetPositionAndRotation(postion, rotation);
    }

    public void ResetCameraTrans() => SetCameraTrans(initialPos_, initialRot_);

    public float GetCameraFOV() => Cameras.Brain!.CurrentCameraState.Lens.FieldOfView;

    /// <summary>
    /// A rig that is not a CamrigVirtualCamera keeps its own lens; the main camera gets the new
    /// value in either case.
    /// </summary>
    public void SetCameraFOV(float fov)
    {
        // The rig shows the talk's camera from its next update on.
        if ((CutsceneCamera ?? Cameras.Machine?.CurrentCamrig) is CamrigVirtualCamera camera)
            camera.m_Lens.FieldOfView = fov;
        // Who is placed before it in this frame has to fit.
        Cameras.MainCamera!.FieldOfView = fov;
    }

    /// <summary>Only the speakers are seen, or the world again.</summary>
    public void SetTalkCullingMaskActive(bool isActive)
    {
        if (isActive)
        {
            // Starts from an empty mask, so that only the two layers opened next remain.
            Cameras.SetCullingMask(0, ModelTalk);
            Cameras.OpenCullingMask(ZLayerUtils.LAYER_MASK_UNREALSCENE | ZLayerUtils.LAYER_MASK_UI, ModelTalk);
        }
        else
        {
            Cameras.ResetCullingMask(ModelTalk);
            Cameras.CloseCullingMask(ZLayerUtils.LAYER_MASK_UNREALSCENE, ModelTalk);
        }
        QualityGradeSetting.UseExtendRenderScale = isActive;
    }

    /// <summary>A long lens and the talk's own light.</summary>
    public void SetTalkCameraParamActive(bool isActive)
    {
        SetCameraFOV(isActive ? TALK_FOV : initialFOV_);
        if (volume_ is { } volume)
            volume.Enabled = isActive;
        // Mixed only when switching on, from the world's values at that moment; weather that
        // changes later has no effect until the next switch.
        if (isActive)
            SetWeatherMix();
        if (World is { } world && world)
            world.Enabled = !isActive;
    }

    /// <summary>
    /// Only the two colours are blended with the world's. The three intensities are taken over in
    /// full, whatever the weight.
    /// </summary>
    void SetWeatherMix()
    {
        if (weatherParamsVolume_ is not { } own || World?.SharedProfile is not { } profile || !profile.TryGet<ZFarshoreWeatherParamsVolume>(out var weather))
            return;
        // 0 keeps the world's colour and 1 gives the talk's: at 0.25, a channel of 0.2 in the
        // world and 0.6 in the talk becomes 0.3. A weight of 1.5 counts as 1.
        var share = Mathf.Clamp01(volumeMixData_.MixWeight);
        own.creatureSunlightColor.Override(Color.Lerp(weather.creatureSunlightColor.Value, volumeMixData_.CreatureSunlightColor, share));
        own.creatureSkylightColor.Override(Color.Lerp(weather.creatureSkylightColor.Value, volumeMixData_.CreatureSkylightColor, share));
        own.creatureSunlight_LowLightIntensity.Override(volumeMixData_.creatureSunlight_LowLightIntensity);
        own.creatureSkyight_LowLightIntensity.Override(volumeMixData_.creatureSkyight_LowLightIntensity);
        own.creaturePointlightColorIntensity.Override(volumeMixData_.creaturePointlightColorIntensity);
    }
}
