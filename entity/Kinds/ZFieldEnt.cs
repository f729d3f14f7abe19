/*
 * Sets up an area entity and keeps its table row for as long as it lives. OnCreate fetches the
 * row, OnDead reads the death effect from it and OnDestroy drops it, so the effect depends on
 * death being handled before destruction.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>An area that acts on who is in it.</summary>
[ZPureComponentStorageType(typeof(ZFieldEnt__Storage))]
public sealed partial class ZFieldEnt : ZEntity<ZFieldEnt>
{
    public ZFieldEnt() => (Skill, Buff, Bullet) = (new(this, EShowLoadType.EBeAttack), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EBeAttack));

    public override EEntityType EntType => EEntityType.EntField;

    public override int WatchCount => 1;

    /// <summary>Null without a row.</summary>
    public FieldTableBase? FieldConfig { get; private set; }

    public override void Recycle() => ZObjectPool<ZFieldEnt>.Shared.Recycle(this);

    protected override void OnCreate()
    {
        Model!.SetAttrGoLayer(ZLayerUtils.LAYER_FIELD);
        // A missing row is no error here: row is then null, and FieldConfig with it.
        FieldTableBase.Rows.TryGetValue(BaseId, out var row);
        FieldConfig = row;
    }

    protected override void OnDead()
    {
        base.OnDead();
        // Without a row the effect argument is null.
        PlayWorldEffectBySelf(FieldConfig?.DeathEffect, -1);
    }

    protected override void OnDestroy(EEntityDestroyType destroyType) => FieldConfig = null;

    protected override void OnRegComponents()
    {
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<HurtComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
