/*
 * Walks a player over the border of zones and checks that entries and exits are told once each and
 * in turn, also when he rides, when bodies vanish or when the zone itself goes. StandAt is the
 * heart of it: it places the player, steps physics and then lets the triggers draw their
 * conclusions. Load brings a zone in, while Ride and GetOff change how the player travels. The
 * outcome is read from ZoneLogicTrigger and from the script calls that Heard picks out. Other
 * tests listen to world events for pixel map layers and rooms.
 */
using Orvex;
using Orvex.Physx;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Flows;
using World.Tests.Physics;
using ZPhysx.Velt;
using Zproto;

namespace World.Tests;

/// <summary>The player goes to and fro over the border of a zone, which lies at 4 metres.</summary>
[Collection(nameof(Yard))]
public sealed class ZoneTests : IDisposable
{
    /// <summary>
    /// The numbers are the table ids of client zones, and Crossings is how often the border is
    /// crossed in one run.
    /// </summary>
    const int Round = 310, Square = 311, Ring = 312, Band = 313, Border = 314, Crossings = 1000;
    const float Speed = 6, Height = 1.7f;

    readonly Scene scene = new();
    readonly GamePhysics physics = new();
    readonly RecordedScripts scripts = new();
    readonly PlayerEnt player;
    readonly Scenode body;
    /// <summary>
    /// Where the player stands along x. StandAt alone writes it, and the walk measures its
    /// remaining way from it.
    /// </summary>
    float place;

    public ZoneTests()
    {
        // Physics has to be up before the player is made, as his capsule lives in it.
        physics.Init();
        physics.InitAsync();
        player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        Scene.Entities.PlayerUuid = player.Uuid;
        var capsule = player.CtrlComp!.ControllerColliderPxy!;
        body = capsule.Scenode;
        (capsule.Height, capsule.Radius, capsule.Center) = (Height, 0.3f, new(0, Height / 2, 0));
        // 8 is well outside, so each test begins with the player in no zone.
        StandAt(8);
    }

    public void Dispose()
    {
        // Client zones are held by their own manager and would outlast the scene. Physics goes
        // last, after the bodies in it.
        ZClientEntityMgr.Instance.OnLeaveScene();
        scripts.Dispose();
        scene.Dispose();
        physics.UnInit();
    }

    /// <summary>
    /// Four zones at three frame rates make twelve cases. At 30 frames a step is 0.2 metres, at 240
    /// it is 0.025.
    /// </summary>
    public static IEnumerable<object[]> All() => from zone in (int[])[Round, Square, Ring, Band] from rate in (int[])[30, 60, 240] select new object[] { zone, rate };

    [Theory, MemberData(nameof(All))]
    public void Entries_and_exits_take_turns(int zone, int framesPerSecond)
    {
        Load(zone);
        // A fixed seed, so that a failure comes again at the same crossing.
        var random = new Random(7);
        for (var i = 0; i < Crossings; i++)
        {
            var isInside = i % 2 == 0;
            // The goal is 2.7 to 3.7 inside and 4.4 to 5.4 outside. With a radius of 0.3 the body
            // thus ends wholly on one side of the border at 4.
            var goal = isInside ? 2.7f + random.NextSingle() : 4.4f + random.NextSingle();
            // Some appear there.
            while (random.Next(1000) > 0 && MathF.Abs(goal - place) is > 0.001f and var left)
                StandAt(place + MathF.Sign(goal - place) * Math.Min(left, Speed / framesPerSecond), 1f / framesPerSecond);
            // Reached after walking, or by a jump: before each step there is one chance in a
            // thousand that the loop ends early, and this covers the rest in one frame.
            StandAt(goal, 1f / framesPerSecond);
            // A second frame at rest, by which the change must have been told.
            StandAt(goal, 1f / framesPerSecond);
            // The whole text is compared, so an entry told twice or an exit in between fails as
            // well. The number of the crossing is there for the message of a failure.
            Assert.Equal((i, isInside, $"ON_ENTER_OR_EXIT_ZONE {(isInside ? "true" : "false")} {zone}"), (i, ZoneLogicTrigger.IsPlayerInZone(zone), Heard()));
        }
    }

    [Theory]
    [InlineData(Round)]
    [InlineData(Square)]
    [InlineData(Ring)]
    [InlineData(Band)]
    public void One_that_goes_with_the_player_inside_lets_him_out(int zone)
    {
        for (var i = 0; i < 3; i++)
        {
            // He stands inside before the zone exists, so the entry has to come from the zone
            // appearing round him and not from a step over the border.
            StandAt(3);
            var uuid = Load(zone);
            StandAt(3);
            StandAt(3);
            Assert.Equal((true, $"ON_ENTER_OR_EXIT_ZONE true {zone}"), (ZoneLogicTrigger.IsPlayerInZone(zone), Heard()));
            // Another body is larger.
            body.GetComponent<CapsuleColliderProxy>()!.Radius = 0.3f + 0.2f * i;
            StandAt(3);
            // A change of radius may make physics report the body anew, but he has not moved, so
            // nothing may be told.
            Assert.Equal("", Heard());
            // The zone goes while he is in it. The exit must still be told, or scripts would
            // believe him inside for good.
            ZClientEntityMgr.Instance.RemoveClientEntity(uuid, default);
            Scene.Entities.LateUpdate(0.1f);
            StandAt(3);
            Assert.Equal((false, $"ON_ENTER_OR_EXIT_ZONE false {zone}"), (ZoneLogicTrigger.IsPlayerInZone(zone), Heard()));
        }
    }

    /// <summary>Somebody else who is gone, or the mount from which he gets off.</summary>
    [Theory]
    [InlineData(Round, "Character")]
    [InlineData(Round, "Controller")]
    [InlineData(Band, "Character")]
    [InlineData(Band, "Controller")]
    public void He_stays_inside_when_another_body_ceases_to_be_there(int zone, string layer)
    {
        Load(zone);
        StandAt(3);
        var other = new Scenode("other") { Layer = LayerMask.NameToLayer(layer) };
        // Put exactly where the player is, so that the zone has two bodies in it at once.
        other.Transform.Position = body.Transform.Position;
        other.AddComponent<RigidBodyProxy>();
        other.AddComponent<CapsuleColliderProxy>();
        StandAt(3);
        StandAt(3);
        // Destroyed without having walked out. Its end must not be taken for the player's exit.
        VeltObject.DestroyImmediate(other);
        StandAt(3);
        StandAt(3);
        Assert.True(ZoneLogicTrigger.IsPlayerInZone(zone));
        // Afterwards he can still leave in the usual way, so the count of bodies was not upset.
        StandAt(8);
        StandAt(8);
        Assert.False(ZoneLogicTrigger.IsPlayerInZone(zone));
    }

    /// <summary>Of all others the mount tells.</summary>
    [Theory]
    [InlineData(Square, false)]
    [InlineData(Border, true)]
    public void A_soft_border_also_counts_for_who_sits_behind_somebody(int zone, bool isInside)
    {
        Load(zone);
        // Both zones are reached in the same way. Square does not count a passenger, Border does.
        Ride(to: 3);
        Assert.Equal(isInside, ZoneLogicTrigger.IsPlayerInZone(zone));
    }

    [Fact]
    public void Who_was_carried_in_is_inside_once_he_gets_off()
    {
        Load(Square);
        Ride(to: 3);
        // He waves.
        player.StateMachine.SetCurrent(EActorState.ActorStateAction);
        EngineHost.Step(0.02f);
        Assert.False(ZoneLogicTrigger.IsPlayerInZone(Square));
        GetOff();
        // He is inside without having moved: what was passed over during the ride is made up for
        // when he gets off.
        Assert.True(ZoneLogicTrigger.IsPlayerInZone(Square));

        // In and out again during one ride. When he gets off, the place where he is now counts,
        // not an entry from the way.
        Ride(to: 8);
        Ride(to: 3);
        Ride(to: 8);
        GetOff();
        Assert.False(ZoneLogicTrigger.IsPlayerInZone(Square));
    }

    /// <summary>Whoever sat behind him has the reins then.</summary>
    [Fact]
    public void The_mount_that_he_leaves_to_another_keeps_nobody_inside()
    {
        Load(Band);
        var gorge = new Scenode("gorge");
        // 8 metres wide about the origin, so its border is at 4 like that of the zone, and both
        // are crossed together.
        gorge.AddComponent<BoxColliderProxy>().Size = new(8, 4, 8);
        gorge.AddComponent<PixelBitMapLayerTrigger>();
        var crossed = new List<bool>();
        var cross = new ZEventHandler<bool, int, PixelMapType>((isIn, _, _) => crossed.Add(isIn));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.PixelBitMapLayerChanged, cross);
        var mount = Scene.Add<VehicleEnt>(EEntityType.EntVehicle, 2);
        mount.SetLocalAttrVirtualPos(new(3, 0.5f, 0));
        Ride(to: 3);
        // He takes the reins at 3, then gives them up and gets off at the same place. Neither
        // change may count as an exit or as a second entry.
        GiveReins(player.Uuid);
        StandAt(3);
        GiveReins(0);
        GetOff();
        StandAt(3);
        Assert.True(ZoneLogicTrigger.IsPlayerInZone(Band));
        // One entry for the whole ride, however often the controller changed.
        Assert.Equal([true], crossed);
        StandAt(8);
        StandAt(8);
        Assert.False(ZoneLogicTrigger.IsPlayerInZone(Band));
        Assert.Equal([true, false], crossed);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.PixelBitMapLayerChanged, cross);
        VeltObject.DestroyImmediate(gorge);

        void GiveReins(long uuid)
        {
            // Setting the value is not enough here; the vehicle is told by hand to look at its
            // controller again.
            mount.PureComponents.Get<AttrVehicleControllerComponent>().Value = uuid;
            mount.GetComponent<VehicleComp>()!.UpdateControllerInfo();
        }
    }

    /// <summary>However far the picture reaches.</summary>
    [Fact]
    public void One_is_there_before_the_player_comes_from_afar()
    {
        // The zone is loaded while he is 500 metres away, and it has to notice him when he arrives
        // in one jump.
        StandAt(500);
        Load(Round);
        StandAt(3);
        StandAt(3);
        Assert.True(ZoneLogicTrigger.IsPlayerInZone(Round));
    }

    /// <summary>The room lies on the side of the smaller numbers.</summary>
    [Fact]
    public void The_side_on_which_one_leaves_a_door_tells_whether_one_is_in_the_room()
    {
        const int room = 7;
        var heard = new List<(bool, int)>();
        var hear = new ZEventHandler<bool, int>((isIn, id) => heard.Add((isIn, id)));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.StaticZoneTrigger, hear);
        var door = new Scenode("door");
        (door.Transform.Position, door.Transform.Rotation) = (new(0, 1, 0), Quaternion.Euler(0, 90, 0));
        // The turn by 90 degrees lays the depth of 1 along x, so the doorway reaches from -0.5 to
        // 0.5, and 0.2 is in it.
        door.AddComponent<BoxColliderProxy>().Size = new(4, 3, 1);
        door.AddComponent<StaticZoneLogicTrigger>().RoomID = room;
        foreach (var x in (float[])[3, 0.2f, 3, 0.2f, -3, 0.2f, 3])
            StandAt(x);
        // Standing in the doorway tells nothing; leaving it does. Out at 3 is false, at -3 true,
        // and back at 3 false again, which makes three calls for seven places.
        Assert.Equal([(false, room), (true, room), (false, room)], heard);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.StaticZoneTrigger, hear);
        VeltObject.DestroyImmediate(door);
    }

    long Load(int zone)
    {
        // The zone is created, LateUpdate takes it up, and then the wait lasts until its model is
        // loaded, which the tests need before they step again.
        var uuid = ZClientEntityMgr.Instance.CreateClientEntity(zone, EEntityType.EntZone);
        Scene.Entities.LateUpdate(0.1f);
        scene.Until(() => Scene.Entities.GetEntity(uuid) is { Model.Loaded: true });
        return uuid;
    }

    /// <summary>Behind somebody.</summary>
    void Ride(float to)
    {
        // Stage and state are both set, since the tests tell them apart. Two frames follow, so
        // that a change has time to be noticed.
        player.SetRideStage(ERideStage.ERiding);
        player.StateMachine.SetCurrent(EActorState.ActorStateRide);
        StandAt(to);
        StandAt(to);
    }

    void GetOff()
    {
        player.SetRideStage(ERideStage.ERideNone);
        player.StateMachine.SetCurrent(EActorState.ActorStateDefault);
        // The engine takes a step but the player is not placed anew, so whatever changes now comes
        // from getting off and not from a move.
        EngineHost.Step(0.02f);
    }

    void StandAt(float x, float passed = 0.02f)
    {
        place = x;
        // The body, the position of the model and the virtual position are set to the same place
        // first. Then physics finds the contacts, and after it the triggers work on them; the
        // other way round they would lag a frame behind.
        body.Transform.Position = new(x, 0.5f, 0);
        player.SetAttrGoPosition(body.Transform.Position);
        player.SetLocalAttrVirtualPos(body.Transform.Position);
        physics.SimpleUpdate(passed);
        ZClientLogicTriggerMgr.Instance.Update(passed);
    }

    /// <summary>
    /// Take empties the record, so each call gives what was heard since the last. Calls to scripts
    /// that are not about zones are dropped.
    /// </summary>
    string Heard() => string.Join('|', scripts.Take().Split('|').Where(line => line.StartsWith("ON_ENTER_OR_EXIT_ZONE")));
}
