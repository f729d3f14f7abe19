/*
 * Starts and stops the shows of the buffs on one host. PlayBuff finds the buff's records,
 * interrupts what the components already play for it, sets the context and leaves the rest to
 * PlayAll. StopBuff and StopBuffStage both end in InterruptBy and differ in the stage and the end
 * type they pass. From OnCreate to OnDestroy the show also listens to the host's changes of
 * movement, to break off a drink.
 */
using DAraz;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Plays what the host's buffs look and sound like, by their stages.</summary>
[ZPureComponentStorageType(typeof(ZBuffShow__Storage))]
public sealed partial class ZBuffShow : ZShow<ZBuffShow>
{
    /// <summary>
    /// Kept in a field because OnDestroy has to hand back the same handler that OnCreate
    /// registered.
    /// </summary>
    readonly ZEventHandler<EMoveType, EMoveType> onMoveTypeChanged_;

    public ZBuffShow(ZEntity host, EShowLoadType loadType) : base(EBattleDataType.EBuff, host, loadType) => onMoveTypeChanged_ = new(onMoveTypeChanged);

    /// <summary>
    /// Names what is shut out, so a new entity type has buff shows unless it is added here.
    /// </summary>
    public override bool IsValid => Host.EntType is not (EEntityType.EntZone or EEntityType.EntDrop);

    /// <param name="fireUuid">who gave it; 0 for nobody</param>
    /// <param name="partId">where on the body it shows</param>
    public void PlayBuff(long buffId, int buffUuid, int stageId, long fireUuid, int partId, ProtocolParam? protocolParam = null)
    {
        if (!Enabled)
        {
            ZDebug.LogError($"[PlayBuff]该实体不支持Buff, uuid={Host.Uuid}, entId={Host.EntId}, entType={Host.EntType}, Enabled={Enabled}, IsValid={IsValid}");
            return;
        }
        // A buff without show data ends here without a message, and before anything that plays is
        // interrupted.
        if (!ZBattleDataMgr.Instance.TryGetShowDataCore(buffId, EBattleDataType.EBuff, out var core))
            return;
        // Has to come before PlayAll, so that it meets what played until now and not the records
        // about to start.
        for (var i = compList_.Length - 1; i >= 0; i--)
            if (compList_[i].IsValid)
                compList_[i].InterruptBuffReStage(buffId, buffUuid, stageId);
        // Another one's stage may have begun it, and goes on afterwards.
        var outer = (ShowContext, IsReplayStage);
        // ShowId is the buff, ShowUuid the single instance of it and CategoryId the stage. PlayAll
        // needs this set beforehand. A return added between here and the line that puts the outer
        // values back would leave the outer call with this buff's context.
        SetShowContext(new() { EffectBindPartId = partId, AttackerUuid = fireUuid, ProtocolParam = protocolParam, ShowUuid = buffUuid, ShowId = buffId, CategoryId = stageId });
        PlayAll(core, buffId, stageId, false);
        (ShowContext, IsReplayStage) = outer;
    }

    /// <summary>
    /// StopBuffStage with -1 covers all stages too, but reports the end as EStage, where this one
    /// reports EParent.
    /// </summary>
    public void StopBuff(long buffId, int buffUuid) => InterruptBy(EShowInfoLifeCycleEndType.EParent, buffId, AllStages, buffUuid);

    /// <param name="stage">-1 for all</param>
    public void StopBuffStage(long buffId, int buffUuid, int stage) => InterruptBy(EShowInfoLifeCycleEndType.EStage, buffId, stage, buffUuid);

    public override void OnCreate()
    {
        base.OnCreate();
        Host.RegEvent(EEventLocalType.OnMoveTypeChanged, onMoveTypeChanged_);
    }

    public override void OnDestroy()
    {
        // Goes before the base's own cleanup, the reverse of OnCreate. A handler left behind could
        // still be called for a show that is gone.
        Host.UnregEvent(EEventLocalType.OnMoveTypeChanged, onMoveTypeChanged_);
        base.OnDestroy();
    }

    protected override void InitZShowComps()
    {
        RegZShowComp<ModelReplaceShowComp>();
        RegZShowComp<EffectShowComp>();
        RegZShowComp<MaterialShowComp>();
        RegZShowComp<MultiEffectShowComp>();
        RegZShowComp<AudioShowComp>();
        RegZShowComp<ShowEventShowComp>();
        RegZShowComp<UIEffectShowComp>();
        RegZShowComp<UIProfessionBuffEffectShowComp>();
        RegZShowComp<LoadingEffectShowComp>();
        RegZShowComp<UISkillSlotCtrlShowComp>();
        RegZShowComp<DamageHudShowComp>();
        // onMoveTypeChanged asks for this one to stop a drink; if it finds none, it does nothing.
        RegZShowComp<ActionShowComp>();
        RegZShowComp<ParabolaEffectShowComp>();
        RegZShowComp<WarningEffectShowComp>();
        RegZShowComp<CameraScanLineShowComp>();
        RegZShowComp<CameraFlickerShowComp>();
        RegZShowComp<CameraRgbSplitGlitchShowComp>();
        RegZShowComp<CameraAirDistortionShowComp>();
        RegZShowComp<CameraAnimationShowComp>();
        RegZShowComp<CameraVolumeWeightShowComp>();
        RegZShowComp<CameraRadialBlurShowComp>();
        RegZShowComp<DarkSceneShowComp>();
        RegZShowComp<CameraColorAdjustmentsShowComp>();
        RegZShowComp<CameraLensDistortionShowComp>();
        RegZShowComp<CameraBloomShowComp>();
        RegZShowComp<CameraShakeShowComp>();
        RegZShowComp<CameraFovShowComp>();
        RegZShowComp<CameraLagShowComp>();
        RegZShowComp<CameraOffsetShowComp>();
        RegZShowComp<TimeScaleShowComp>();
        RegZShowComp<CameraImpulseShowComp>();
        RegZShowComp<OverrideAnimStateComp>();
        RegZShowComp<VolumeShowComp>();
        RegZShowComp<LineRendererShowComp>();
        RegZShowComp<ChemicalEffectShowComp>();
        RegZShowComp<FrameSpeedShowComp>();
        RegZShowComp<BeHitLightShowComp>();
        RegZShowComp<WeaponControlShowComp>();
        RegZShowComp<FashionChangeShowComp>();
        RegZShowComp<EffectReplaceShowComp>();
        RegZShowComp<ResultControlShowComp>();
        RegZShowComp<WeaponEffectShowComp>();
        RegZShowComp<BreakMatShowComp>();
        RegZShowComp<BossUITopShowComp>();
        RegZShowComp<VeltVignetteShowComp>();
        RegZShowComp<SurroundEffectShowComp>();
        RegZShowComp<StopEffectShowComp>();
        RegZShowComp<UISkillWarningShowComp>();
        RegZShowComp<FaceSeqShowComp>();
        RegZShowComp<InputMaskShowComp>();
        RegZShowComp<BowstringShowComp>();
        RegZShowComp<GhostShowComp>();
        RegZShowComp<PullEffectShowComp>();
        RegZShowComp<IgnoreForceShowComp>();
        RegZShowComp<HudHideShowShowComp>();
        RegZShowComp<FreeModelShowComp>();
        RegZShowComp<ScriptAnimShowComp>();
    }

    void onMoveTypeChanged(EMoveType lastMoveType, EMoveType moveType)
    {
        // Only leaving MoveIdle counts, and only for an EntChar. A change from idle to any other
        // move ends the drink; one between two other moves, or back to idle, leaves it alone.
        if (lastMoveType == EMoveType.MoveIdle && Host.EntType == EEntityType.EntChar)
            GetZShowComp<ActionShowComp>()?.StopDrink();
    }
}
