/*
 * Stands in a scene as an actor that players board and leave, and that moves as its driver's
 * client reports. Player.Summon creates it and boards the caller after a delay; others come by
 * Player.SitUp. Board and Leave change the seats and the driver, then publish both through Tell.
 * Control takes over reported positions, and Move halts the vehicle when its driver is gone or has
 * no link.
 */
using VexorServer.World;
using Zproto;

namespace VexorServer.Rides;

/// <summary>Carries several players, one of whom steers it. It goes when the last one has left.</summary>
sealed class Vehicle : Actor
{
    const int FirstId = 600_000, SittingUp = 301;

    static int lastId = FirstId;

    readonly int kind;
    readonly Scene scene;
    readonly Player?[] seats;
    Player? driver;
    UserControlInfo? report;

    /// <summary>
    /// It joins the scene at once and lists the caller as a passenger, though he has no seat until
    /// Board; Tell replaces that list then.
    /// </summary>
    public Vehicle(int kind, int seats, Player caller)
    {
        (this.kind, this.seats, scene, Id) = (kind, new Player?[seats], caller.Scene, ++lastId);
        Place = Target = caller.Place;
        scene.Add(this);
        // Clients hide one that carries nobody.
        Set(EAttrType.AttrPassengerList, [new PassengerInfo { Uuid = caller.Uuid }]);
    }

    public override EEntityType Type => EEntityType.EntVehicle;

    public override long Id { get; }

    public int Kind => kind;

    bool HasRoom => Array.IndexOf(seats, null) >= 0;

    protected override object? Course => report;

    /// <returns>the seat; -1 if all are taken</returns>
    public int Board(Player rider)
    {
        // The lowest free seat is taken, and whoever boards while nobody drives becomes the
        // driver.
        var seat = Array.IndexOf(seats, null);
        if (seat < 0)
            return seat;
        seats[seat] = rider;
        driver ??= rider;
        Tell();
        return seat;
    }

    /// <summary>Whoever is left takes the reins.</summary>
    public void Leave(Player rider)
    {
        // The rider has to be seated here: for anybody else IndexOf gives -1 and the write throws.
        seats[Array.IndexOf(seats, rider)] = null;
        rider.Offer();
        if (driver == rider)
        {
            Halt();
            // Set before TakeReins, which asks IsSteeredBy to choose the riding state. The new
            // driver keeps his seat: when the one in seat 0 goes, the rider in seat 1 steers from
            // there.
            driver = Array.Find(seats, other => other != null);
            driver?.TakeReins();
        }
        if (driver == null)
            Dismiss();
        else
            Tell();
    }

    public void Dismiss() => scene.Remove(this);

    public bool IsSteeredBy(Player player) => driver == player;

    /// <summary>The driver's client says how it moves.</summary>
    public void Control(UserControlInfo info)
    {
        // Without a destination the target is the place itself, so the speed below comes out as 0.
        var (place, target) = (Place.Of(info.CurPos), Place.Of(info.DestPos ?? info.CurPos));
        if (!place.IsFinite || !target.IsFinite)
            return;
        (Place, Target, report) = (place, target, info);
        var type = (EUserControlType)info.Type;
        var state = type switch
        {
            EUserControlType.EuserControlVehicleJump or EUserControlType.EuserControlVehicleJumpSync => EActorState.ActorStateJump,
            EUserControlType.EuserControlVehicleFall or EUserControlType.EuserControlVehicleFallSync => EActorState.ActorStateFall,
            _ => EActorState.ActorStateDefault,
        };
        if (state != State)
            State = state;
        MoveType = type == EUserControlType.EuserControlVehicleMove ? (EMoveType)info.SecondaryType : EMoveType.MoveIdle;
        Speed = MoveType == EMoveType.MoveIdle ? 0 : target.DistanceTo(place) / Player.Foresight;
    }

    protected override void Move(float seconds)
    {
        // Only the driver's reports steer it, so without him it would keep its last speed and
        // target.
        if (driver is { IsPresent: false } or { Session.Link: null })
            Halt();
    }

    protected override void Describe(AttrCollection attrs) => attrs.With(EAttrType.AttrId, kind);

    protected override AttrCollection Movement() => report != null && State is EActorState.ActorStateJump or EActorState.ActorStateFall
        ? base.Movement().WithJump(report!, Place, Target) : base.Movement();

    void Halt()
    {
        if (MoveType != EMoveType.MoveIdle || Speed != 0)
            (Target, MoveType, Speed) = (Place, EMoveType.MoveIdle, 0);
    }

    void Tell()
    {
        // The offer depends on a free seat, so each boarding and leaving has to renew it.
        if (HasRoom)
            driver?.Offer(SittingUp);
        else
            driver?.Offer();
        Set(EAttrType.AttrControllerUuid, driver?.Uuid ?? 0);
        // The driver is left out, as AttrControllerUuid names him: with a driver in seat 0 and a
        // rider in seat 1 the list holds seat 1 alone.
        Set(EAttrType.AttrPassengerList, seats.Select((rider, seat) => (rider, seat)).Where(one => one.rider != null && one.rider != driver)
            .Select(one => new PassengerInfo { SeatNum = one.seat, Uuid = one.rider!.Uuid }));
    }
}
