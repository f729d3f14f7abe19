/*
 * Sets up a crowd character on the ECS side: which components its model is made of, which watchers
 * it has for its attributes, and which values it takes from the tables at the start. The three
 * protected overrides are hooks for the base class; nothing in this class calls them. ZModelHuman
 * is the counterpart, with the same watchers in the same order and a nearly matching set of
 * components, so compare the two when changing either.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character of the crowd whose body and face are put together from parts.</summary>
[ZPureComponentStorageType(typeof(ECSModelHuman__Storage))]
public sealed partial class ECSModelHuman : ECSModel<ECSModelHuman>
{
    /// <summary>
    /// Equals the number of RegAttrWatcher calls in InitAttrWatchers. Nothing in this class derives
    /// it from them, so whoever adds or removes a watcher must change the number as well.
    /// </summary>
    public override int WatchCount => 52;

    /// <summary>
    /// Types with the ECS prefix stand in for the plain ones of ZModelHuman. The rest, such as
    /// EffectComp, CombineComp and HudComp, are the very types registered there, so a change inside
    /// one of them touches both kinds. This list has 34 entries against 35: AnimHairComp has no
    /// counterpart here.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ECSModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<ECSRenderComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<ECSArmbandComp>();
        // Stands where the kinds with one mesh register SimpleMeshComp; likewise CombineHeadComp
        // below, where the NPC kinds have SimpleHeadComp.
        RegZModelComp<CombineComp>();
        RegZModelComp<ECSMountComp>();
        RegZModelComp<WeaponModelComp>();
        RegZModelComp<WeaponEffectComp>();
        RegZModelComp<ECSHeadComp>();
        RegZModelComp<ECSHairComp>();
        RegZModelComp<ECSHeadCMountComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<ECSAnimLookAtComp>();
        RegZModelComp<ECSAnimIKComp>();
        RegZModelComp<ECSAnimComp>();
        RegZModelComp<ECSAnimHeadComp>();
        RegZModelComp<ECSAnimWeaponComp>();
        RegZModelComp<ECSAnimFishingComp>();
        RegZModelComp<ECSAnimBackComp>();
        RegZModelComp<PlayerGoComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<GhostComp>();
        RegZModelComp<CombineHeadComp>();
        RegZModelComp<PinchComp>();
        RegZModelComp<DiePiercingComp>();
        RegZModelComp<ECSWindComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<ECSHandInHandModelComp>();
        RegZModelComp<PointLightComp>();
        RegZModelComp<RideModelComp>();
    }

    /// <summary>
    /// FaceAttrWatcher, CharWearAttrWatcher and the CombineHead watchers go with a character made
    /// of parts; ZModelNpc and ZModelWpNpc do without them.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<FaceAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<TempSkillPreLoadAttrWatcher>();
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
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<CombineHeadMeshAttrWatcher>();
        RegAttrWatcher<ModelHeadEyeAttrWatcher>();
        RegAttrWatcher<CombineHeadTexAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<ModelHeadPinchAttrWatcher>();
        RegAttrWatcher<ModelEyeFollowWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<ModelRunningMatDataAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<ModelInWaterWatcher>();
        RegAttrWatcher<ModelRaiseHeightAttrWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<DisplayWeaponAttrWatcher>();
        RegAttrWatcher<GhostWatcher>();
        RegAttrWatcher<ModelEyeSizeWatcher>();
        RegAttrWatcher<ModelSampleShadowAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
    }

    /// <summary>
    /// The config row may be null and is only handed on to SetHabits; gender and build come from a
    /// lookup of their own.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow)
    {
        // Without a human row both properties keep the values they had. The casts are not checked
        // by the language, so a number in the table that has no enum member goes through
        // unchanged.
        if (this.TryGetHumanRow(out var row))
            (ModelGender, ModeBuild) = ((EModelGender)row.Sex, (EModeBuild)row.Model);
        // Runs whether or not a human row was found, and after gender and build are in place.
        // ZModelHuman makes no such call in its OnInit.
        this.SetHabits(entRow);
    }
}
