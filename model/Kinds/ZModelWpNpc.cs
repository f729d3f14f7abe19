/*
 * Sets up an armed NPC by registering its components and attribute watchers, then setting its
 * habits and hair template. The overrides are hooks for the base class and hold no state between
 * them. The lists extend those of ZModelNpc, and ECSModelWpNpc repeats them with ECS variants, so
 * a change here may have to be made in up to three classes.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same with a build of its own, and armed.</summary>
[ZPureComponentStorageType(typeof(ZModelWpNpc__Storage))]
public sealed partial class ZModelWpNpc : ZModel<ZModelWpNpc>
{
    /// <summary>
    /// Counts the 35 calls in InitAttrWatchers. A watcher added there without raising this number
    /// leaves the two at odds, and the compiler will not notice.
    /// </summary>
    public override int WatchCount => 35;

    /// <summary>
    /// AnimIKComp is the one entry that ECSModelWpNpc has no variant of, hence 22 components here
    /// and 21 there.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        // Comes with AnimHairComp, which ZModelNpc lacks although it too has HairComp.
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<SimpleHeadComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<PinchComp>();
    }

    /// <summary>
    /// AnimStateOverrideByNameAttrWatcher is registered, but not AnimStateOverrideAttrWatcher,
    /// which ZModelNpc has besides.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<CombineMeshAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<HeadAttrWatcher>();
        RegAttrWatcher<HairAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<ModelMatColorAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelEyeFollowWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
    }

    /// <summary>
    /// No NPC row is looked up, so in contrast to ZModelNpc the gender is not set here.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow)
    {
        this.SetHabits(entRow);
        // Called after the habits and without a condition, so it also runs when entRow is null.
        this.SetHairTemplate();
    }
}
