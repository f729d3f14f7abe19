using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Tiderun;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Seats a character on the body that carries it.</summary>
public sealed class RideModelComp : ZModelComp
{
    const int SeatNames = 5;

    readonly ZEventHandler onRideAnimTemplateLoaded_;
    ZList<string>? mountPoints_;

    /// <summary>What could not be mounted, so that it is said once.</summary>
    (int RideId, int Seat)? refused_;

    public RideModelComp() => onRideAnimTemplateLoaded_ = new(onRideAnimTemplateLoaded);

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
    public override bool IsValid => Model.Host is { } host ? host.EntType == EEntityType.EntChar : Model.ModelType == EModelType.EHuman;

    public ZModel? RideModel => Model.Host?.GetRideModel();

    public bool IsMounted { get; private set; }

    /// <summary>The seat, and what the feet and hands hold on to: left foot, right foot, left hand, right hand.</summary>
    public ZList<string>? MountPoints => mountPoints_;

    /// <summary>How far from those points each of them is.</summary>
    public NumberTable? IKPointData { get; private set; }

    /// <summary>Taller people have taller mounts.</summary>
    public float GetCharRideAdjustScale() => Model.GetZModelComp<PinchComp>()?.HeightFactor ?? 1;

    public bool CheckCanShowIK() => Model.Host is { IsRiding: true } && mountPoints_ != null && RideModel?.ModelGoComp is { IsLoadFinished: true };

    /// <summary>Takes the seat as soon as both bodies are there, and the character has got up.</summary>
    public void MountToVehicle()
    {
        // Who has just got off still has his mount for a while.
        if (IsMounted || Model.Host is not { } host || host.GetRideStage() is not (ERideStage.ERideUp or ERideStage.ERiding)
            || Model.ModelGoComp is not { IsLoadFinished: true } || !host.IsRideUpEnd()
            || RideModel is not { ModelGoComp.IsLoadFinished: true } ride || !TakeSeat(host.GetRideId(), host.GetAttrRideIndex(), ride, out var row))
            return;
        TryAdjustRideModelScale();
        var type = host.GetRideType();
        if (type == ERideType.RideTypeRider || type == ERideType.RideTypeVehicle && ride.Host?.GetVehicleController() == Model.Uuid)
            EvenSeats(ride, row.SeatIKConfig.Length);
        SitOn(ride, type);
        if (host.StateMachine.CurrentState != EActorState.ActorStateRideControl && Model.AnimComp?.Has(EAnimBase.ERideUpEnd) == true)
            Model.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ERideUpEnd, -1, default));
    }

    /// <summary>The same for copies of somebody and of what he rides.</summary>
    public void MountToVehicle(int rideId, int rideIndex, ERideType rideType, ZModel rideModel)
    {
        if (!IsMounted && TakeSeat(rideId, rideIndex, rideModel, out _))
            SitOn(rideModel, rideType);
    }

    public void UnmountFromVehicle()
    {
        // Out of view nobody is seated, and would hang on the mount when he is seen again.
        if (IsMounted || Model.HasParent())
        {
            Model.SetAttrGoParent(default);
            GlobalBroker.GetPublisher<RefreshGoScaleEvent>().Publish(new(Model, false));
        }
        LeaveSeat();
    }

    /// <summary>Only who rides alone or holds the reins decides about the size.</summary>
    public void TryAdjustRideModelScale()
    {
        if (Model.Host is not { } host || RideModel is not { } ride || Model.ModelGoComp is not { IsLoadFinished: true }
            || host.GetRideType() == ERideType.RideTypePlatform
            || host.GetRideType() == ERideType.RideTypeVehicle && ride.Host?.GetVehicleController() != Model.Uuid)
            return;
        var scale = GetCharRideAdjustScale();
        if (!Mathf.Approximately(ride.GetAttrGoScaleRideAdjust(), scale))
            ride.SetAttrGoScaleRideAdjust(scale);
    }

    /// <summary>Waits for the moves that the mount asks for.</summary>
    public void PlayRideUpAnim()
    {
        if (Model.Host is not { } host || host.GetRideStage() != ERideStage.ERideUp || host.IsRideUpEnd() || Model.AnimComp?.Has(EAnimBase.ERideUp) != true
            || !VehicleBaseTableBase.Rows.TryGetValue(host.GetRideId(), out var row, false))
            return;
        const int jumpAndHang = 0, jump = 1;
        if (row.RideUpJumpType == jump)
            Model.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ERideUp, -1, default));
        else if (row.RideUpJumpType == jumpAndHang)
        {
            var data = AnimBaseData.Rent((ZList<EAnimBase>?)null, (ZList<float>?)null, null, false);
            data.states.Add(EAnimBase.ERideUp);
            data.states.Add(EAnimBase.ERideUpLoop);
            data.normalizedTimes.Add(-1);
            Model.SetAttrAnimBase(data);
        }
    }

    protected override void OnCreate() => Model.RegEvent(EEventLocalType.RideAnimTemplateLoaded, onRideAnimTemplateLoaded_);

    protected override void OnLoaded()
    {
        if (Model.Host is { } host && host.GetRideId() > 0)
            MountToVehicle();
    }

    protected override void OnUnload() => IsMounted = false;

    protected override void OnDestroy()
    {
        LeaveSeat();
        refused_ = null;
        Model.UnregEvent(EEventLocalType.RideAnimTemplateLoaded, onRideAnimTemplateLoaded_);
    }

    bool TakeSeat(int rideId, int rideIndex, ZModel ride, out VehicleBaseTableBase row)
    {
        row = null!;
        LeaveSeat();
        if (refused_ == (rideId, rideIndex))
            return false;
        var names = ZList<string>.Rent(SeatNames);
        if (!ride.ModelGoComp!.TryGetVehicleMountNames(rideIndex, ref names) || names.Count == 0)
            ZDebug.LogError("can not get vehicle {0} mount point in index {1}", rideId, rideIndex);
        else if (!VehicleBaseTableBase.Rows.TryGetValue(rideId, out row!, false) || (uint)rideIndex >= (uint)row.SeatIKConfig.Length)
            ZDebug.LogError($"ent:{Model.Uuid} ride vehicle:{rideId} in seat:{rideIndex} is invalid, seat count:{row?.SeatIKConfig.Length}");
        else if (!VehicleIKTableBase.Rows.TryGetValue(row.SeatIKConfig[rideIndex], out var limbs, false))
            ZDebug.LogError("can not get vehicle {0} seat ik config in index {1}", rideId, rideIndex);
        else
        {
            (mountPoints_, IKPointData, refused_) = (names, limbs.IKPointData, null);
            return true;
        }
        names.Recycle();
        refused_ = (rideId, rideIndex);
        return false;
    }

    void SitOn(ZModel ride, ERideType type)
    {
        Model.SetAttrGoParent(new() { ModelUuid = ride.ModelUuid, TransName = mountPoints_![0], LocalScale = 1, IsRideMode = type == ERideType.RideTypeRider });
        GlobalBroker.GetPublisher<RefreshGoScaleEvent>().Publish(new(Model, true));
        IsMounted = true;
    }

    void LeaveSeat()
    {
        IsMounted = false;
        IKPointData = null;
        mountPoints_?.Recycle();
        mountPoints_ = null;
    }

    /// <summary>Nobody grows with what carries him.</summary>
    static void EvenSeats(ZModel ride, int seats)
    {
        var scale = Vector3.One / ride.GetAttrGoScaleFinal();
        for (var i = 0; i < seats; i++)
        {
            var names = ZList<string>.Rent(SeatNames);
            if (ride.ModelGoComp!.TryGetVehicleMountNames(i, ref names) && names.Count > 0)
                ride.ModelGoComp.ModelScenode?.SetLocalScale(names[0], scale);
            names.Recycle();
        }
    }

    /// <summary>Who rests in the saddle sits from then on as the mount asks for.</summary>
    void onRideAnimTemplateLoaded()
    {
        PlayRideUpAnim();
        if (Model.Host is not { } host || host.GetRideStage() != ERideStage.ERiding)
            return;
        var mover = host.GetRideType() == ERideType.RideTypeVehicle ? ZEntityMgr.Instance.GetEntity(host.GetAttrRideUuid()) : host;
        if (mover?.GetLocalAttrVirtualMoveType() == EMoveType.MoveIdle)
            Model.SetAttrAnimBase(AnimBaseData.Rent(EAnimBase.ERideIdle, -1, default, 0));
    }
}
