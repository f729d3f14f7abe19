using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A thing of the scene.</summary>
[ZPureComponentStorageType(typeof(ZModelSimple__Storage))]
public sealed partial class ZModelSimple : ZModel<ZModelSimple>
{
    protected override int WatchCount => 9;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<AnimObjComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimObjAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
    }
}
