/*
 * Lists what a monster is built from: its components, its state actions and its attribute
 * watchers. The three overrides hold registrations and no other logic, while the table lookups and
 * the choice of layer stand with the rest of the class.
 */
namespace Orvex.ZGame;

partial class MonsterEnt
{
    protected override void OnRegComponents()
    {
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<HurtComp>();
        RegComponent<TempAttrComp>();
        RegComponent<BodyPartComp>();
        RegComponent<InsightComp>();
        RegComponent<PassiveSkillComp>();
        RegComponent<MoveModuleComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<ObjComp>();
        RegComponent<MiniMapComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateMoveComp>();
        RegComponent<ZStateJumpComp>();
        // The two move states and the jump state are registered ahead of whatever this call adds.
        RegStateOtherActionComp();
    }

    /// <summary>
    /// Eighteen watchers are registered here, the same number that WatchCount returns. Adding or
    /// removing one means changing WatchCount too.
    /// </summary>
    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<ShapeshiftAttrWatcher>();
        RegAttrWatcher<BattleAttrWatcher>();
        RegAttrWatcher<MoveVelocityWatcher>();
        RegAttrWatcher<StiffAttrWatcher>();
        RegAttrWatcher<EStiffBreakAttrWatcher>();
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<FirstAttackWatcher>();
        RegAttrWatcher<InOverdriveAttrWatcher>();
        RegAttrWatcher<MonsterBattleAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<ShieldAttrWatcher>();
        RegAttrWatcher<RainbowAttrWatcher>();
        RegAttrWatcher<BasicFleshyTypeAttrWatcher>();
        RegAttrWatcher<MonsterTargetAttrWatcher>();
        RegAttrWatcher<MonsterBreakStageWatcher>();
        RegAttrWatcher<MonsterBePressWatcher>();
        RegAttrWatcher<SkillLevelListAttrWatcher>();
        RegAttrWatcher<MonsterRankWatcher>();
    }
}
