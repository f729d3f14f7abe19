/*
 * Keeps the list of those on a vehicle and switches its steering on or off as the reins change
 * hands. UpdateControllerInfo hands over control, notes the new controller and rebuilds the list,
 * while UpdatePassengerList also serves a changed passenger attribute by itself. The list is
 * rented in OnPreCreate and given back in OnDestroy, so both methods need to run between the two.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who sits on a vehicle, and who of them steers it.</summary>
public sealed class VehicleComp : ZComponent
{
    const int Seats = 8;

    /// <summary>
    /// A Uuid of 0 means that nobody steers.
    /// </summary>
    PassengerInfo controllerInfo_;

    /// <summary>The one who steers comes first.</summary>
    public ZList<PassengerInfo> PassengerList { get; private set; } = null!;

    VehicleCtrlComp Control => ((VehicleEnt)Host).VehicleCtrlComp!;

    public override void OnPreCreate() => PassengerList = ZList<PassengerInfo>.Rent(Seats);

    /// <summary>
    /// Steering stays off until HandOver finds that the player himself is the controller.
    /// </summary>
    public override void OnCreate() => Control.Enabled = false;

    public override void OnDestroy()
    {
        // Whoever has got onto something else meanwhile has another ride uuid and is left alone.
        foreach (var passenger in PassengerList)
            if (ZEntityMgr.Instance.GetEntity(passenger.Uuid) is { } rider && rider.GetAttrRideUuid() == Host.Uuid)
            {
                rider.Model?.GetZModelComp<RideModelComp>()?.UnmountFromVehicle();
                ZEntityHelper.RefreshVehicleModel(rider, null);
            }
        // The pool may lend the list out again, so the reference to it is dropped as well.
        PassengerList.Recycle();
        (PassengerList, controllerInfo_) = (null!, default);
    }

    /// <summary>Another one has the reins, or nobody.</summary>
    public void UpdateControllerInfo()
    {
        // Comes before the early return because the outcome also depends on PlayerUuid and not
        // just on a changed controller.
        HandOver();
        var uuid = Host.GetVehicleController();
        if (uuid == controllerInfo_.Uuid)
            return;
        if (controllerInfo_.Uuid != 0)
            PassengerList.Remove(controllerInfo_);
        controllerInfo_.Uuid = uuid;
        UpdatePassengerList();
    }

    public void UpdatePassengerList()
    {
        PassengerList.Clear();
        if (controllerInfo_.Uuid != 0)
            PassengerList.Add(controllerInfo_);
        // The controller may be in the attribute too; he is left out here so that he does not
        // appear twice.
        if (Host.GetAttr<RepeatedField<PassengerInfo>?>(EAttrType.AttrPassengerList) is { } passengers)
            foreach (var passenger in passengers)
                if (passenger.Uuid != controllerInfo_.Uuid)
                    PassengerList.Add(passenger);
        // The player himself counts as a rider only later in the frame.
        Host.Model?.SetAttrGoLayer(ZEntityMgr.Instance.PlayerEnt?.GetAttrRideUuid() == Host.Uuid ? ZLayerUtils.LAYER_PLAYER : ZLayerUtils.LAYER_CHARACTER);
    }

    void HandOver()
    {
        var control = Control;
        var isMine = Host.GetVehicleController() is not 0 and var uuid && uuid == ZEntityMgr.Instance.PlayerUuid;
        if (isMine == control.Enabled)
            return;
        Host.MoveModuleComp!.SetInCtrl(isMine);
        // Zones would go on to notice it where he got off.
        control.ControllerColliderPxy?.Enabled = isMine;
        if (!isMine)
        {
            // The state cleans up while the component is still enabled. Born is neither jump nor
            // fall, so a flight that is broken off here also loses its bounce id.
            control.CurrentCtrlBase?.OnExit(EActorState.ActorStateBorn);
            control.Enabled = false;
            return;
        }
        control.Enabled = true;
        // Others have led it on meanwhile.
        control.RefreshControllerPosAndRot(true);
        // Takes up the state that the vehicle is already in, from the place refreshed just before,
        // so a falling vehicle goes on falling.
        control.ForceSwitchState((EActorState)Host.GetLocalAttrState());
    }
}
