using Halvor.Table;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A creature: one mesh.</summary>
[ZPureComponentStorageType(typeof(ZModelGeneric__Storage))]
public sealed partial class ZModelGeneric : ZModel<ZModelGeneric>
{
    protected override int WatchCount => 18;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<AnimGenericIKComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelPartStateAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow) => this.SetHabits(entRow);
}
