using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character whose body and face are put together from parts.</summary>
[ZPureComponentStorageType(typeof(ZModelHuman__Storage))]
public sealed partial class ZModelHuman : ZModel<ZModelHuman>
{
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<GhostComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<ArmbandComp>();
        RegZModelComp<CombineComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<WeaponModelComp>();
        RegZModelComp<WeaponEffectComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<HeadCMountComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimBackComp>();
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimFishingComp>();
        RegZModelComp<PlayerGoComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<CombineHeadComp>();
        RegZModelComp<PinchComp>();
        RegZModelComp<DiePiercingComp>();
        RegZModelComp<WindComp>();
        RegZModelComp<HandInHandModelComp>();
        RegZModelComp<PointLightComp>();
        RegZModelComp<RideModelComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<TempSkillPreLoadAttrWatcher>();
        RegAttrWatcher<FaceAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<DisplayWeaponAttrWatcher>();
        RegAttrWatcher<CombineMeshAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<ArmbandAttrWatcher>();
        RegAttrWatcher<HeadAttrWatcher>();
        RegAttrWatcher<HairAttrWatcher>();
        RegAttrWatcher<HeadCMountAttrWatcher>();
        RegAttrWatcher<CharWearAttrWatcher>();
        RegAttrWatcher<FashionIDAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelMatColorAttrWatcher>();
        RegAttrWatcher<ModelFaceHandleAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<CombineHeadMeshAttrWatcher>();
        RegAttrWatcher<ModelHeadEyeAttrWatcher>();
        RegAttrWatcher<CombineHeadTexAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<ModelHeadPinchAttrWatcher>();
        RegAttrWatcher<ModelEyeFollowWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<ModelEyeSizeWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<GhostWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<ModelRunningMatDataAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<ModelInWaterWatcher>();
        RegAttrWatcher<ModelRaiseHeightAttrWatcher>();
        RegAttrWatcher<ModelSampleShadowAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        if (this.TryGetHumanRow(out var row))
            (ModelGender, ModeBuild) = ((EModelGender)row.Sex, (EModeBuild)row.Model);
    }
}
