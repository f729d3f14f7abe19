/*
 * Sets up a character made of parts: its components, its attribute watchers, and the gender and
 * build it takes from the human table. The overrides are hooks that the base class is there to
 * call; this class does not call them itself. How such a character comes to look like another
 * player is settled separately in SetAttrByLuaSocialData, which sets attributes and does not touch
 * the components registered here. ECSModelHuman mirrors this set-up for the crowd.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character whose body and face are put together from parts.</summary>
[ZPureComponentStorageType(typeof(ZModelHuman__Storage))]
public sealed partial class ZModelHuman : ZModel<ZModelHuman>
{
    /// <summary>
    /// Stands for the 52 RegAttrWatcher calls in InitAttrWatchers. Adding a 53rd watcher means
    /// writing 53 here, and the same again in ECSModelHuman if the crowd is to have it.
    /// </summary>
    public override int WatchCount => 52;

    /// <summary>
    /// Compared with ECSModelHuman the order differs in places: GhostComp stands near the end here
    /// and before CombineHeadComp there, and AnimBackComp and AnimFishingComp are swapped. Compare
    /// the two lists by type, not by position.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<ArmbandComp>();
        // The body comes from CombineComp and the head from CombineHeadComp further down; neither
        // SimpleMeshComp nor SimpleHeadComp is registered for this kind.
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
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimBackComp>();
        // The one entry with no counterpart in ECSModelHuman, which makes 35 components here and
        // 34 there.
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimFishingComp>();
        RegZModelComp<PlayerGoComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<CombineHeadComp>();
        RegZModelComp<PinchComp>();
        RegZModelComp<DiePiercingComp>();
        RegZModelComp<WindComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<HandInHandModelComp>();
        RegZModelComp<PointLightComp>();
        RegZModelComp<GhostComp>();
        RegZModelComp<RideModelComp>();
    }

    /// <summary>
    /// Each type is registered once. The list equals that of ECSModelHuman entry by entry, which
    /// makes a watcher left out of one of them easy to find by comparing.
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
        // A separate type from SkillPreLoadAttrWatcher above; both are needed for the count to
        // come out at 52.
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
    /// entRow is not used here: the values come from the human table, and SetHabits, which the
    /// crowd kind calls with the row, is not called.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow)
    {
        // If no row is found, gender and build stay as they were. Sex and Model are cast straight
        // to the enums, so new numbers in the table need members of the same value.
        if (this.TryGetHumanRow(out var row))
            (ModelGender, ModeBuild) = ((EModelGender)row.Sex, (EModeBuild)row.Model);
    }
}
