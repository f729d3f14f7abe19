/*
 * Sets up a summoned fighter, from its layer and components to the effect shown at its death. The
 * layer follows the summoner where the helper can settle it; the death effect comes from the dummy
 * table and is added to the model's DummyModelComp.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A stand-in that fights for its summoner.</summary>
[ZPureComponentStorageType(typeof(DummyEnt__Storage))]
public sealed partial class DummyEnt : ZEntity<DummyEnt>
{
    public DummyEnt() => (Skill, Buff) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntDummy;

    /// <summary>
    /// Matches the two watchers registered below.
    /// </summary>
    public override int WatchCount => 2;

    public override void Recycle() => ZObjectPool<DummyEnt>.Shared.Recycle(this);

    protected override void OnCreate()
    {
        // The helper sets the layer itself when it returns true; the monster layer is the
        // fallback.
        if (!ZEntityHelper.TrySetLayerBySummon(this))
            Model!.SetAttrGoLayer(ZLayerUtils.LAYER_MONSTER);
    }

    protected override void OnDead()
    {
        base.OnDead();
        // The row is found by the AttrId attribute, not by BaseId. No model, no DummyModelComp, no
        // row or an empty effect name each end this quietly, after the base has handled the death.
        if (Model?.GetZModelComp<DummyModelComp>() is { } looks && DummyTableBase.Rows.TryGetValue(GetAttr<int>(EAttrType.AttrId), out var row, false) && !string.IsNullOrEmpty(row.DeadEffect))
            looks.AddEffect(row.DeadEffect);
    }

    protected override void OnRegComponents()
    {
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<DummyComp>();
        RegComponent<MoveModuleComp>();
        RegComponent<TempAttrComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateSkillComp>();
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateMoveComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<SkillLevelListAttrWatcher>();
    }
}
