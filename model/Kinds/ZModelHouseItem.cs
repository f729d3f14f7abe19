/*
 * Sets up the model of a piece of furniture from components and attribute watchers, and gives
 * callers access to its home component. It has no OnInit of its own, so no habits, gender or build
 * are set here.
 */
using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Furniture.</summary>
[ZPureComponentStorageType(typeof(ZModelHouseItem__Storage))]
public sealed partial class ZModelHouseItem : ZModel<ZModelHouseItem>
{
    /// <summary>
    /// Nine, as many as the watchers registered below; both change together.
    /// </summary>
    public override int WatchCount => 9;
    /// <summary>
    /// Looked up anew at each read, not kept in a field. It finds what InitZModelComps registered,
    /// so it is of use only after that has run.
    /// </summary>
    public override ModelHomeCompBase? ModelHomeComp => GetZModelComp<ModelHomeComp>();

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<AnimObjComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<SceneObjectSetComp>();
        RegZModelComp<HudComp>();
        // After the body, whose points it follows.
        RegZModelComp<ModelHomeComp>();
    }

    /// <summary>
    /// The list of ZModelSimple without ModelCtrlAttrWatcher: 10 less 1 makes 9.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<AnimObjAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
    }
}
