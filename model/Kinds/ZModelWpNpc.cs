using Halvor;
using Halvor.Table;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same with a build of its own, and armed.</summary>
[ZPureComponentStorageType(typeof(ZModelWpNpc__Storage))]
public sealed partial class ZModelWpNpc : ZModel<ZModelWpNpc>
{
    protected override int WatchCount => 25;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<SimpleHeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<PinchComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<HeadAttrWatcher>();
        RegAttrWatcher<HairAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        this.SetHabits(entRow);
        if (ZModelTableMgr.Instance.TryGetModelTmpletId(GetAttr<int>(EAttrModelType.EModelID), out var id) && ModelWpNpcTableBase.GetTable(false)!.TryGetValue(id, out var row))
            this.SetAttrAnimHairTemplate(row.AnimHairTemplate);
    }
}
