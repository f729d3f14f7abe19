/*
 * Sets up a trap on the scene object layer, with a skill state as its one state action. Setup of
 * the model is left to the base, as OnPreInit is not overridden.
 */
using DAraz.Pool;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(TrapEnt__Storage))]
public sealed partial class TrapEnt : ZEntity<TrapEnt>
{
    public TrapEnt() => (Skill, Buff) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntTrap;

    /// <summary>
    /// Counts the scene dimension and skill level watchers registered below; keep it equal to their
    /// number.
    /// </summary>
    public override int WatchCount => 2;

    public override void Recycle() => ZObjectPool<TrapEnt>.Shared.Recycle(this);

    protected override void OnCreate() => Model!.SetAttrGoLayer(ZLayerUtils.LAYER_SCENE_OBJECT);

    protected override void OnRegComponents()
    {
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp() => RegComponent<ZStateSkillComp>();

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<SkillLevelListAttrWatcher>();
    }
}
