/*
 * Registers what a character is made of, in three steps: general components, components for the
 * movement and action states, and attribute watchers. The watchers act on their host through its
 * components and attributes, so a component taken out here can silence a watcher that stays
 * registered.
 */
namespace Orvex.ZGame;

partial class CharEnt
{
    protected override void OnRegComponents()
    {
        // WeaponSkinAttrWatcher looks this component up on the host; without it a new skin id has
        // no effect.
        RegComponent<WeaponComp>();
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<HurtComp>();
        RegComponent<TempAttrComp>();
        RegComponent<ParkourLockComp>();
        RegComponent<ParkourShowComp>();
        RegComponent<MiniMapComp>();
        RegComponent<PassiveSkillComp>();
        RegComponent<SimulateHandInHandComp>();
        RegComponent<MoveModuleComp>();
        // The client buff methods of ZEntityHelper go through the entity's ClientBuffComp, and add
        // or find nothing where there is none.
        RegComponent<ClientBuffComp>();
        RegComponent<CameraAlphaCheckComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateMoveComp>();
        RegComponent<ZStateRideRiderMoveComp>();
        RegComponent<ZStateRideVehicleMoveComp>();
        RegComponent<ZStateEightDirMoveComp>();
        // Both groups are registered for each character, with no test here of whether it is the
        // player.
        RegStatePlayerActionComp();
        RegStateOtherActionComp();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<ShapeshiftAttrWatcher>();
        RegAttrWatcher<FashionAttrWatcher>();
        RegAttrWatcher<ProfessionAttrWatcher>();
        RegAttrWatcher<MoveVelocityWatcher>();
        RegAttrWatcher<BattleAttrWatcher>();
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<StiffAttrWatcher>();
        RegAttrWatcher<EStiffBreakAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<BuffListAttrWatcher>();
        RegAttrWatcher<UpLiftWatcher>();
        RegAttrWatcher<ParkourLockWatcher>();
        RegAttrWatcher<MultActionAttrWatcher>();
        RegAttrWatcher<MultActionStateWatcher>();
        RegAttrWatcher<ShieldAttrWatcher>();
        RegAttrWatcher<RainbowAttrWatcher>();
        RegAttrWatcher<WeaponHitTypeAttrWatcher>();
        RegAttrWatcher<PedalWallAttrWatcher>();
        RegAttrWatcher<ReviveWatcher>();
        RegAttrWatcher<NameAttrWatcher>();
        RegAttrWatcher<SwimAttrWatcher>();
        RegAttrWatcher<ParkourRankWatcher>();
        // Writes EOwnedSkillList on the character, and for the player also informs
        // PlayerSkillInputComp.
        RegAttrWatcher<SkillLevelListAttrWatcher>();
        RegAttrWatcher<WeaponSkinAttrWatcher>();
        RegAttrWatcher<TransferAttrWatcher>();
        RegAttrWatcher<TransferEffectTypeAttrWatcher>();
        RegAttrWatcher<ShowRankStarAttrWatcher>();
        RegAttrWatcher<OfflineTimeWatcher>();
    }
}
