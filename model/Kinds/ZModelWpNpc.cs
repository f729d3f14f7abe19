using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>The same with a build of its own, and armed.</summary>
[ZPureComponentStorageType(typeof(ZModelWpNpc__Storage))]
public sealed partial class ZModelWpNpc : ZModel<ZModelWpNpc>
{
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<DynamicBoneComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<AnimHairComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<SimpleHeadComp>();
        RegZModelComp<PinchComp>();
    }

    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<CombineMeshAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<CombineMountAttrWatcher>();
        RegAttrWatcher<HeadAttrWatcher>();
        RegAttrWatcher<HairAttrWatcher>();
        RegAttrWatcher<ModelLodAttrWatcher>();
        RegAttrWatcher<MeshAlphaWatcher>();
        RegAttrWatcher<ModelCtrlAttrWatcher>();
        RegAttrWatcher<ModelMatSwitchAttrWatcher>();
        RegAttrWatcher<ModelMatWeaponAttrWatcher>();
        RegAttrWatcher<ModelAbnormalTypeAttrWatcher>();
        RegAttrWatcher<ModelOverdriveAttrWatcher>();
        RegAttrWatcher<HudDisplayAttrWatcher>();
        RegAttrWatcher<ModelMatMountAttrWatcher>();
        RegAttrWatcher<ModelMatColorAttrWatcher>();
        RegAttrWatcher<AnimHeadStateAttrWatcher>();
        RegAttrWatcher<AnimIKTypeAttrWatcher>();
        RegAttrWatcher<ModelPinchAttrWatcher>();
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelEyeFollowWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<ModelCharacterGhostWatcher>();
        RegAttrWatcher<DynamicBoneEnbaleAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        this.SetHabits(entRow);
        this.SetHairTemplate();
    }
}
