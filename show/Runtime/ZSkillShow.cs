/*
 * Sets up the show of skills for one host: when it is valid, and which components take part. The
 * battle data type is fixed to ESkill, the same that playing and preloading use to look up show
 * data, so all of them work from the same records. The components registered here are what a stage
 * plays through PlayAll, with its data and the shared ShowContext. Starting a stage, showing hits
 * and preloading build on this setup.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays what skills look and sound like, on whoever uses them and on whom they strike.</summary>
[ZPureComponentStorageType(typeof(ZSkillShow__Storage))]
public sealed partial class ZSkillShow(ZEntity host, EShowLoadType loadType) : ZShow<ZSkillShow>(EBattleDataType.ESkill, host, loadType)
{
    /// <summary>
    /// Both conditions must hold. A bullet is not valid even when it comes from the server, and a
    /// character is not valid when it comes from anywhere else.
    /// </summary>
    public override bool IsValid => Host.EntType is not (EEntityType.EntZone or EEntityType.EntBullet or EEntityType.EntDrop) && Host.SourceType == EEntitySourceType.EntitySourceServer;

    // The order is that in which they play.
    protected override void InitZShowComps()
    {
        // A new component belongs at the place where its turn should come, not simply at the end;
        // moving a line changes what plays before what.
        RegZShowComp<ModelReplaceShowComp>();
        RegZShowComp<SkillActionShowComp>();
        RegZShowComp<CameraFovShowComp>();
        RegZShowComp<CameraShakeShowComp>();
        RegZShowComp<CameraBloomShowComp>();
        RegZShowComp<CameraRadialBlurShowComp>();
        RegZShowComp<CameraLensDistortionShowComp>();
        RegZShowComp<CameraColorAdjustmentsShowComp>();
        RegZShowComp<DarkSceneShowComp>();
        RegZShowComp<CameraVolumeWeightShowComp>();
        RegZShowComp<CameraAnimationShowComp>();
        RegZShowComp<CameraAirDistortionShowComp>();
        RegZShowComp<CameraRgbSplitGlitchShowComp>();
        RegZShowComp<CameraFlickerShowComp>();
        RegZShowComp<CameraLagShowComp>();
        RegZShowComp<CameraOffsetShowComp>();
        RegZShowComp<ShowEventShowComp>();
        // Besides the stages of its host this one answers hits, with one start for each hit
        // position.
        RegZShowComp<AudioShowComp>();
        RegZShowComp<MaterialShowComp>();
        RegZShowComp<EffectShowComp>();
        RegZShowComp<WeaponEffectShowComp>();
        RegZShowComp<BreakMatShowComp>();
        RegZShowComp<CameraImpulseShowComp>();
        RegZShowComp<TimeScaleShowComp>();
        RegZShowComp<CurveTimeScaleShowComp>();
        RegZShowComp<UIEffectShowComp>();
        RegZShowComp<UIProfessionBuffEffectShowComp>();
        RegZShowComp<DamageHudShowComp>();
        RegZShowComp<WarningEffectShowComp>();
        RegZShowComp<BeHitLightShowComp>();
        RegZShowComp<FashionChangeShowComp>();
        RegZShowComp<FootLightShowComp>();
        RegZShowComp<LineRendererShowComp>();
        RegZShowComp<WeaponControlShowComp>();
        RegZShowComp<FixedLightShowComp>();
        RegZShowComp<FrameSpeedShowComp>();
        RegZShowComp<VeltVignetteShowComp>();
        RegZShowComp<SurroundEffectShowComp>();
        RegZShowComp<StopEffectShowComp>();
        RegZShowComp<UISkillWarningShowComp>();
        RegZShowComp<FaceSeqShowComp>();
        RegZShowComp<InputMaskShowComp>();
        RegZShowComp<BowstringShowComp>();
        RegZShowComp<GhostShowComp>();
        RegZShowComp<IgnoreForceShowComp>();
        RegZShowComp<HudHideShowShowComp>();
        RegZShowComp<OverrideAnimStateComp>();
        RegZShowComp<FreeModelShowComp>();
    }
}
