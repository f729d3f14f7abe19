using Halvor;
using Halvor.Table;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character whose body and face are put together from parts.</summary>
[ZPureComponentStorageType(typeof(ZModelHuman__Storage))]
public sealed partial class ZModelHuman : ZModel<ZModelHuman>
{
    protected override int WatchCount => 40;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<BodySoundComp>();
        RegZModelComp<CombineComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<CombineHeadComp>();
        RegZModelComp<HeadCMountComp>();
        RegZModelComp<ArmbandComp>();
        RegZModelComp<PinchComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimBackComp>();
        RegZModelComp<WindComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<DiePiercingComp>();
        RegZModelComp<PlayerGoComp>();
        RegZModelComp<PointLightComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<FaceAttrWatcher>();
        RegAttrWatcher<CombineMeshAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<HeadAttrWatcher>();
        RegAttrWatcher<HairAttrWatcher>();
        RegAttrWatcher<CharWearAttrWatcher>();
        RegAttrWatcher<FashionIDAttrWatcher>();
        RegAttrWatcher<ModelMatColorAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<CombineHeadMeshAttrWatcher>();
        RegAttrWatcher<CombineHeadTexAttrWatcher>();
        RegAttrWatcher<HeadCMountAttrWatcher>();
        RegAttrWatcher<ArmbandAttrWatcher>();
        RegAttrWatcher<ModelHeadPinchAttrWatcher>();
        RegAttrWatcher<ModelFaceHandleAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<ModelHeadEyeAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<ModelRunningMatDataAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<ModelRaiseHeightAttrWatcher>();
        RegAttrWatcher<ModelSampleShadowAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
        RegAttrWatcher<ModelInWaterWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        if (this.TryGetHumanRow(out var row))
            (ModelGender, ModeBuild) = ((EModelGender)row.Sex, (EModeBuild)row.Model);
    }
}
