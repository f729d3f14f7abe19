namespace Orvex.Core;

partial class PoolInitialize
{
    /// <summary>How many objects of which classes a start makes in advance. Names without a class are not built yet.</summary>
    static readonly (int Count, string Classes)[] Pools =
    [
        (8192, "BundledAsset LocalBundle"),
        (2048, "HudLayoutGroups"),
        (1024, "HudVertex ZAnimStateCache.ZClipStateData ClientBuffInfo"),
        (512, """
            EffectContext ModelDisplayItem FaceSeqShowInfo HudShowInfo NpcEnt AngleSpeedRotate
            TargetComp.ZEntitySelectData ZMaterialDisappearShowInfo ProxyReturn
            """),
        (256, """
            EffectDisplayItem ZEffect BuffItem CollectionEnt EffectContext.BasicDataComp
            EffectContext.BindingDataComp EffectContext.LifeCycleDataComp EffectContext.OtherDataComp
            EffectContext.RendererDataComp EffectContext.SoundDataComp EffectContext.TransformDataComp HitData
            MiniMapEntityInfo RandomAnimPoolData StageEventData StageInfo StageLogicData ZEffectShowInfo
            ZParticleItem ZResGoContainer ZVegetationBlock
            """),
        (128, """
            EntityFx LoadTerrainCell ZAIMgr.AINode ZEntityAttrWatcherDynamic ZoneEnt ZVegetationChunk
            ZVegetationLoader.ZVegetationChunkLoader
            """),
        (64, """
            TerrainInfo HudLayoutCache HudNumberAnimEntry HudTitle EntityRaw ZAnimClipManager.ZAnimClipData ZCurvePos
            BulletStage ZModelGeneric ZModelNpc ZModelSimple LogicStageTriggerEvent MonsterEnt RandomAnimRunningData
            SceneObjectEnt SpeedMove StageEventCurveMotion ZAdareShowInfo ZPathWayItem ZPathWayPoint
            ZTranslateWayPoint
            """),
        (32, """
            HudCharInfo HudTextBaseEntry ZAnimStateCache.OverrideStateData CharEnt DummyEnt ZModelHuman
            InteractionCommonCheck InteractionUITrigger PlayBaseEffectProcess SimpleRotate SkillControlData
            ZActionShowInfo ZDamageHudShowInfo ZDisInteractionTemplate ZFootFlagInfo StubCall ZVegetationDrawer
            """),
        (20, "ZViewCell"),
        (16, """
            HudNumberEntry CDData CurveMove EffectContext.WarningDataComp HudNumberAddParam LoadTerrainDef.LoadBounds
            WeaponOriginData WindTunnelRingEffectInfo ZCameraRGBSplitGlitchShowInfo ZCameraRadialBlurShowInfo
            ZCameraShakeShowInfo ZHudHideShowShowInfo ZMaterialDissolutionShowInfo ZMaterialOutLineShowInfo
            ZSkillActionShowInfo ZScriptAnimShowInfo ZWarningEffectShowInfo FrameUpMsg NotifyMsg ProxyCall Atlas
            """),
        (1, "ZTranslateWayItem"),
    ];
}
