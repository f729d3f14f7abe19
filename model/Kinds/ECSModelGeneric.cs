/*
 * Sets up a creature by registering its parts and the watchers that carry attribute changes to
 * them. InitZModelComps decides which part properties of ECSModel have something to return: body,
 * rendering, mount, animation and weapon animation are there, head and hair are not. A watcher
 * such as GhostWatcher fetches its part from the model and does nothing when that is missing, so
 * the two lists must be kept in step.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A creature of the crowd: one mesh.</summary>
[ZPureComponentStorageType(typeof(ECSModelGeneric__Storage))]
public sealed partial class ECSModelGeneric : ECSModel<ECSModelGeneric>
{
    /// <summary>
    /// Equals the number of registrations in InitAttrWatchers; adding or removing one there means
    /// changing this too.
    /// </summary>
    public override int WatchCount => 25;

    protected override void InitZModelComps()
    {
        RegZModelComp<ECSModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<ECSRenderComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<ECSMountComp>();
        RegZModelComp<WeaponEffectComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<ECSAnimComp>();
        RegZModelComp<ECSAnimGenericIKComp>();
        RegZModelComp<ECSAnimWeaponComp>();
        RegZModelComp<ShadowComp>();
        // GhostWatcher, registered below, hands the ghost attribute to this part; without it that
        // watcher has no effect.
        RegZModelComp<GhostComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<VehicleModelComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelPartStateAttrWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
        RegAttrWatcher<GhostWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
    }

    /// <summary>
    /// The row may be null and is handed on as it is.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow) => this.SetHabits(entRow);
}
