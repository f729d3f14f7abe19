using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same with a build of its own, and armed.</summary>
[ZPureComponentStorageType(typeof(ZModelWpNpc__Storage))]
public sealed partial class ZModelWpNpc : ZModel<ZModelWpNpc>
{
    protected override int WatchCount => 9;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<PinchComp>();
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
    }
}
