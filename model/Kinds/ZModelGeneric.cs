/*
 * Sets up the model of a creature by registering components and attribute watchers, and gives it
 * its habits once it is initialised. It has neither head nor hair components, and accordingly none
 * of the head, hair, face, pinch or eye watchers that the human kind registers. The overrides are
 * called from outside this class and share no state of their own.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A creature: one mesh.</summary>
[ZPureComponentStorageType(typeof(ZModelGeneric__Storage))]
public sealed partial class ZModelGeneric : ZModel<ZModelGeneric>
{
    /// <summary>
    /// The 25 watchers registered below, counted by hand; change it together with the list.
    /// </summary>
    public override int WatchCount => 25;

    /// <summary>
    /// The whole body is SimpleMeshComp. AnimGenericIKComp takes the place that AnimIKComp has in
    /// the human and NPC kinds, and VehicleModelComp is found in none of those.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<WeaponEffectComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimGenericIKComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<GhostComp>();
        RegZModelComp<VehicleModelComp>();
    }

    /// <summary>
    /// ModelPartStateAttrWatcher is particular to this list; the human and NPC kinds do not
    /// register it.
    /// </summary>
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
    /// The row may be null and is passed on as it is. No gender or build is read for a creature.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow) => this.SetHabits(entRow);
}
