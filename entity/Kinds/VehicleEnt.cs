/*
 * Sets up a vehicle that can be ridden, by the local player or by others. OnPreInit takes the
 * model from the vehicle table, and OnCreate prepares that model for riding. Control components
 * and state actions are registered in separate methods, with moving, jumping and skills present in
 * both.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(VehicleEnt__Storage))]
public sealed partial class VehicleEnt : ZEntity<VehicleEnt>
{
    public VehicleEnt() => (Skill, Buff, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntVehicle;

    /// <summary>
    /// Equals the six registrations in OnRegAttrWatchers.
    /// </summary>
    public override int WatchCount => 6;

    public VehicleCtrlComp? VehicleCtrlComp => GetComponent<VehicleCtrlComp>();

    /// <summary>
    /// Hands the vehicle's own control component to code that knows just the base type; null while
    /// it is not registered.
    /// </summary>
    public override CtrlCompBase? CtrlCompBase => VehicleCtrlComp;

    public override void Recycle() => ZObjectPool<VehicleEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        // The row is the source of the model, so an unknown BaseId is logged and fails the init.
        if (!VehicleBaseTableBase.Rows.TryGetValue(BaseId, out var row))
        {
            ZDebug.LogError("Init VehicleEnt error. id:{0}", BaseId);
            return false;
        }
        (IsStatic, IsStickGround, ModelId) = (false, true, row.ModelID);
        return true;
    }

    protected override void OnCreate()
    {
        var model = Model!;
        // The local player's vehicle shares the player's layer, and others share that of the
        // characters. The choice is made here from IsPlayerRideVehicle as it stands at creation.
        model.SetAttrGoLayer(IsPlayerRideVehicle ? ZLayerUtils.LAYER_PLAYER : ZLayerUtils.LAYER_CHARACTER);
        model.IsVehicleModel = true;
        // Makes the riding idle the default animation state of the model.
        model.SetAttr(EAttrModelType.EModelDefaultAnimState, (int)EAnimBase.ERideIdle);
    }

    protected override void OnRegComponents()
    {
        RegComponent<VehicleCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<ObjComp>();
        RegComponent<VehicleComp>();
        RegComponent<CtrlMoveLevelComp>();
        RegComponent<CtrlVehicleMoveComp>();
        RegComponent<CtrlVehicleJumpComp>();
        RegComponent<CtrlSkillComp>();
        RegComponent<CtrlAutoMoveComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateVehicleMoveComp>();
        RegComponent<ZStateVehicleJumpComp>();
        RegComponent<ZStateSkillComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<BattleAttrWatcher>();
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<MoveVelocityWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<SkillLevelListAttrWatcher>();
        RegAttrWatcher<VehicleAttrWatcher>();
    }
}
