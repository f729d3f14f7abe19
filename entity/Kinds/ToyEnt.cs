/*
 * Sets up a toy and switches it on and off. SetToyEnabled passes the state to interaction and
 * collider managers and registers a terrain area for toys that have one. A flag records that
 * registration, so switching off or destroying the toy removes it once.
 */
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(ToyEnt__Storage))]
public sealed partial class ToyEnt : ZEntity<ToyEnt>
{
    const int TypeOnWater = 2;

    public ToyEnt() => Buff = new(this, EShowLoadType.EAll);

    /// <summary>
    /// True while the area is registered under this Uuid. It keeps a second enable from registering
    /// the area again.
    /// </summary>
    bool isDynamicTerrain_;

    public override EEntityType EntType => EEntityType.EntToy;

    public override int WatchCount => 1;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public override void Recycle() => ZObjectPool<ToyEnt>.Shared.Recycle(this);

    /// <summary>A toy that is off is nothing to use or to bump into, and changes nothing about the ground that it stands on.</summary>
    public void SetToyEnabled(bool isEnabled)
    {
        // Without an interaction manager this step is skipped, while the collider is still
        // switched.
        if (ZInteractionMgr.IsCreated)
            ZInteractionMgr.Instance.SetInteractionIsValid(this, isEnabled);
        ZColliderMgr.Instance.SetColliderEnabled(this, isEnabled, EPhysicsEnabledSource.EToySwitch);
        if (!isEnabled)
            clearDynamicTerrain();
        else if (!isDynamicTerrain_ && ToyObjectTableBase.Rows.TryGetValue(BaseId, out var row) && row.TerrainAttr is { Length: > 2 } area)
        {
            isDynamicTerrain_ = true;
            var place = this.GetAttrPos();
            // The first two values of area are its size along X and Z, centered on the toy. A toy
            // at X 10, Z 20 with size 4 by 6 gives the corner 8, 17. The third value is cut to an
            // int; the check for more than two entries protects this read.
            PixelMapUtil.RegDynamicArea(Uuid, this.GetAttrDirY(), new(place.X - area[0] * 0.5f, place.Z - area[1] * 0.5f, area[0], area[1]), (int)area[2]);
        }
    }

    protected override bool OnPreInit()
    {
        if (!base.OnPreInit())
            return false;
        IsStatic = true;
        return true;
    }

    protected override void OnCreate()
    {
        ZEntityHelper.RefreshToyVisible(this);
        if (!ToyObjectTableBase.Rows.TryGetValue(BaseId, out var row))
            return;
        // A toy type that is not in the table counts as not on water.
        var isOnWater = ToyTableBase.Rows.TryGetValue(row.ToyId, out var toy) && toy.ToyType == TypeOnWater;
        // Water wins over the configured layer, and a negative GoLayer means the scene object
        // layer. Without a toy object row the method has already returned, leaving the layer
        // alone.
        Model!.SetAttrGoLayer(isOnWater ? ZLayerUtils.LAYER_WATER : row.GoLayer < 0 ? ZLayerUtils.LAYER_SCENE_OBJECT : row.GoLayer);
    }

    protected override void OnDestroy(EEntityDestroyType destroyType) => clearDynamicTerrain();

    void clearDynamicTerrain()
    {
        if (isDynamicTerrain_)
            PixelMapUtil.UnRegDynamicArea(Uuid);
        isDynamicTerrain_ = false;
    }

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<BuffComp>();
        RegComponent<ObjComp>();
        RegComponent<MaterialComp>();
        RegComponent<InsightComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers() => RegAttrWatcher<SceneDimensionAttrWatcher>();
}
