using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays what skills look and sound like, on whoever uses them and on whom they strike.</summary>
[ZPureComponentStorageType(typeof(ZSkillShow__Storage))]
public sealed partial class ZSkillShow(ZEntity host, EShowLoadType loadType) : ZShow<ZSkillShow>(EBattleDataType.ESkill, host, loadType)
{
    public override bool IsValid => Host.EntType is not (EEntityType.EntZone or EEntityType.EntBullet or EEntityType.EntDrop) && Host.SourceType == EEntitySourceType.EntitySourceServer;

    // The order is that in which they play.
    protected override void InitZShowComps()
    {
        RegZShowComp<SkillActionShowComp>();
        RegZShowComp<CameraFovShowComp>();
        RegZShowComp<CameraShakeShowComp>();
        RegZShowComp<CameraBloomShowComp>();
        RegZShowComp<CameraRadialBlurShowComp>();
        RegZShowComp<CameraLensDistortionShowComp>();
        RegZShowComp<CameraColorAdjustmentsShowComp>();
        RegZShowComp<CameraVolumeWeightShowComp>();
        RegZShowComp<CameraAirDistortionShowComp>();
        RegZShowComp<CameraRgbSplitGlitchShowComp>();
        RegZShowComp<CameraFlickerShowComp>();
        RegZShowComp<CameraLagShowComp>();
        RegZShowComp<CameraOffsetShowComp>();
        RegZShowComp<AudioShowComp>();
        RegZShowComp<EffectShowComp>();
        RegZShowComp<CameraImpulseShowComp>();
        RegZShowComp<TimeScaleShowComp>();
        RegZShowComp<CurveTimeScaleShowComp>();
        RegZShowComp<DamageHudShowComp>();
        RegZShowComp<FrameSpeedShowComp>();
        RegZShowComp<FaceSeqShowComp>();
        RegZShowComp<OverrideAnimStateComp>();
    }
}
