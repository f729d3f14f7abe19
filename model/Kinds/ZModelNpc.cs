/*
 * Sets up an NPC: registers its components and attribute watchers, then takes its gender from the
 * NPC table and sets its habits. The overrides are hooks called from outside this class.
 * ZModelWpNpc builds on nearly the same lists, so the two are best read side by side.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A character with a body of one mesh, a head and hair.</summary>
[ZPureComponentStorageType(typeof(ZModelNpc__Storage))]
public sealed partial class ZModelNpc : ZModel<ZModelNpc>
{
    /// <summary>
    /// Matches the 33 registrations in InitAttrWatchers and has to be changed along with them.
    /// </summary>
    public override int WatchCount => 33;

    /// <summary>
    /// These 19 components are all found in ZModelWpNpc as well, which adds DynamicBoneComp,
    /// AnimHairComp and PinchComp to reach 22.
    /// </summary>
    protected override void InitZModelComps()
    {
        RegZModelComp<ModelGoComp>();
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
        RegZModelComp<AnimHeadComp>();
        RegZModelComp<AnimLookAtComp>();
        RegZModelComp<AnimIKComp>();
        RegZModelComp<AnimBlinkComp>();
        RegZModelComp<AnimWeaponComp>();
        RegZModelComp<ShadowComp>();
        RegZModelComp<SimpleHeadComp>();
        RegZModelComp<HudComp>();
    }

    /// <summary>
    /// ZModelWpNpc has three watchers more, for pinch, character ghost and dynamic bones, and lacks
    /// AnimStateOverrideAttrWatcher: 33 + 3 - 1 = 35.
    /// </summary>
    protected override void InitAttrWatchers()
    {
        RegAttrWatcher<ModelEffectCtrlAttrWatcher>();
        RegAttrWatcher<AnimTimeAttrWatcher>();
        RegAttrWatcher<InCutsceneAttrWatcher>();
        RegAttrWatcher<InDialogueAttrWatcher>();
        RegAttrWatcher<AnimStateOverrideByNameAttrWatcher>();
        RegAttrWatcher<DefaultIdleAnimAttrWatcher>();
        RegAttrWatcher<AnimWeaponAttrWatcher>();
        RegAttrWatcher<AnimTakeWeaponAttrWatcher>();
        RegAttrWatcher<SkillPreLoadAttrWatcher>();
        RegAttrWatcher<WeaponEffectAttrWatcher>();
        RegAttrWatcher<CombineMeshAttrWatcher>();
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
        RegAttrWatcher<AnimStateOverrideAttrWatcher>();
        RegAttrWatcher<WeaponMountInfoAttrWatcher>();
        RegAttrWatcher<ModelFixedLightAttrWatcher>();
        RegAttrWatcher<ModelEyeHighFollowWatcher>();
        RegAttrWatcher<DarkShadowAttrWatcher>();
    }

    /// <summary>
    /// Two sources are used: the NPC table for the gender, and entRow, which may be null, for the
    /// habits.
    /// </summary>
    protected override void OnInit(IEntityConfig? entRow)
    {
        // Only the gender is taken; ModeBuild is not set for this kind. Without a row the gender
        // keeps its earlier value.
        if (this.TryGetNpcRow(out var row))
            ModelGender = (EModelGender)row.Sex;
        // Stands outside the condition, so habits are set even when no NPC row is found.
        this.SetHabits(entRow);
    }
}
