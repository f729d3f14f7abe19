/*
 * Sets up the model of a scene object by registering components and attribute watchers; it has no
 * initialisation step of its own.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A thing of the scene.</summary>
[ZPureComponentStorageType(typeof(ZModelSimple__Storage))]
public sealed partial class ZModelSimple : ZModel<ZModelSimple>
{
    /// <summary>
    /// Ten watchers are registered below; the number and the list change together.
    /// </summary>
    public override int WatchCount => 10;

    /// <summary>
    /// AnimObjComp is used here in place of the AnimComp of characters. Compared with furniture,
    /// ModelHomeComp is missing and five are added, for mounts, zones, dummies, dropped items and
    /// fields: 11 - 1 + 5 = 15.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<AnimObjComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<SceneObjectSetComp>();
        RegZModelComp<ZoneSetComp>();
        RegZModelComp<DummyModelComp>();
        RegZModelComp<DropItemComp>();
        RegZModelComp<FieldComp>();
        RegZModelComp<HudComp>();
    }

    /// <summary>
    /// No weapon, head or hair watchers, as no such components are registered.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<AnimObjAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
    }
}
