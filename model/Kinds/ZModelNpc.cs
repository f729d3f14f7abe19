using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character with a body of one mesh, a head and hair.</summary>
[ZPureComponentStorageType(typeof(ZModelNpc__Storage))]
public sealed partial class ZModelNpc : ZModel<ZModelNpc>
{
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
        RegZModelComp<HudComp>();
        RegZModelComp<EffectComp>();
        RegZModelComp<AudioComp>();
        RegZModelComp<RendererComp>();
        RegZModelComp<MountComp>();
        RegZModelComp<HeadComp>();
        RegZModelComp<HairComp>();
        RegZModelComp<SimpleMeshComp>();
        RegZModelComp<MaterialModelComp>();
        RegZModelComp<ModelDisappearComp>();
        RegZModelComp<AnimComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<SimpleHeadComp>();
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
        RegAttrWatcher<ModelStencilAttrWatcher>();
        RegAttrWatcher<ModelEyeFollowWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
    }

    protected override void OnInit(IEntityConfig? entRow)
    {
        if (this.TryGetNpcRow(out var row))
            ModelGender = (EModelGender)row.Sex;
        this.SetHabits(entRow);
    }
}
