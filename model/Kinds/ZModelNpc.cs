using Halvor;
using Halvor.Table;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character with a body of one mesh, a head and hair.</summary>
[ZPureComponentStorageType(typeof(ZModelNpc__Storage))]
public sealed partial class ZModelNpc : ZModel<ZModelNpc>
{
    protected override int WatchCount => 23;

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
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimLookAtComp>();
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
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        if (ZModelTableMgr.Instance.TryGetModelTmpletId(GetAttr<int>(EAttrModelType.EModelID), out var id) && ModelNpcTableBase.GetTable(false)!.TryGetValue(id, out var row))
            ModelGender = (EModelGender)row.Sex;
        this.SetHabits(entRow);
    }
}
