using Halvor.Table;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A creature: one mesh.</summary>
[ZPureComponentStorageType(typeof(ZModelGeneric__Storage))]
public sealed partial class ZModelGeneric : ZModel<ZModelGeneric>
{
    protected override int WatchCount => 21;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<GhostComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimGenericIKComp>();
        RegZModelComp<ShadowComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<SkillPreloadAttrWatcher>();
        RegAttrWatcher<TempSkillPreloadAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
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
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<GhostAttrWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow) => this.SetHabits(entRow);
}
