/*
 * Sets up an armed NPC on the ECS side by registering its components and attribute watchers, then
 * giving it its habits and a hair template. The overrides are hooks for the base class and do not
 * call one another. ZModelWpNpc is the counterpart: its watchers are the same and in the same
 * order, while its components differ in their ECS variants and in one entry.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same with a build of its own, and armed.</summary>
[ZPureComponentStorageType(typeof(ECSModelWpNpc__Storage))]
public sealed partial class ECSModelWpNpc : ECSModel<ECSModelWpNpc>
{
    /// <summary>
    /// Must stay equal to the RegAttrWatcher calls below, 35 of them; the two are kept in step by
    /// hand.
    /// </summary>
    public override int WatchCount => 35;

    /// <summary>
    /// There are 21 components against 22 in ZModelWpNpc, which also registers AnimIKComp. Types
    /// without the ECS prefix are shared with that kind, so their behaviour has to suit both.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ECSModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<ECSRenderComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<ECSMountComp>();
        RegZModelComp<ECSHeadComp>();
        RegZModelComp<ECSHairComp>();
        // The body is one mesh, so SimpleMeshComp and, further down, SimpleHeadComp are used in
        // place of the CombineComp and CombineHeadComp of ECSModelHuman.
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<ECSAnimHairComp>();
        RegZModelComp<ECSAnimComp>();
        RegZModelComp<ECSAnimHeadComp>();
        RegZModelComp<ECSAnimWeaponComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<ECSAnimLookAtComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<SimpleHeadComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<PinchComp>();
    }

    /// <summary>
    /// A watcher added here for both armed kinds has to be added to ZModelWpNpc too, and WatchCount
    /// raised in each.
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
    /// Unlike ECSModelHuman, it looks up no table row here and leaves gender and build alone.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow)
    {
        this.SetHabits(entRow);
        // Takes no config row, so it runs the same way when entRow is null.
        this.SetHairTemplate();
    }
}
