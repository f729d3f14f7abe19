using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A weapon that is shown by itself.</summary>
[ZPureComponentStorageType(typeof(ZModelWeapon__Storage))]
public sealed partial class ZModelWeapon : ZModel<ZModelWeapon>
{
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<WeaponEffectComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
    }
}
