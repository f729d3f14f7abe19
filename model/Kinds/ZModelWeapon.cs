/*
 * Sets up a weapon model with a small set of components and attribute watchers, and no
 * initialisation step of its own.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A weapon that is shown by itself.</summary>
[ZPureComponentStorageType(typeof(ZModelWeapon__Storage))]
public sealed partial class ZModelWeapon : ZModel<ZModelWeapon>
{
    /// <summary>
    /// Two, for the two watchers below; keep them in step.
    /// </summary>
    public override int WatchCount => 2;

    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<WeaponEffectComp>();
        RegZModelComp<ShadowComp>();
    }

    /// <summary>
    /// Cutscene, dialogue and level-of-detail watchers, which the other ZModel kinds with a list
    /// register, are absent here.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
    }
}
