using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Furniture.</summary>
[ZPureComponentStorageType(typeof(ZModelHouseItem__Storage))]
public sealed partial class ZModelHouseItem : ZModel<ZModelHouseItem>
{
    protected override int WatchCount => 5;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<SimpleMeshComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
    }
}
