/*
 * Drives the player's character over a yard with stick and key events and checks where it ends up,
 * in which state, and what it reports. Many tests go through AtEveryRate, which plays the same way
 * at 30, 60 and 240 frames per second on a fresh PlayerYard and compares the marked places. The
 * others build a yard themselves, place the player and step it with Go. The yard works on shared
 * managers and input, so a yard has to be disposed before the next one is made.
 */
using Data.Tests;
using Orvex;
using Orvex.Define;
using Orvex.Utility;
using Orvex.ZGame;
using World.Tests.Attributes;
using World.Tests.Physics;
using ZPhysx.Easy;
using Zproto;

namespace World.Tests.Movement;

/// <summary>
/// One collection keeps these tests from running beside others that use the same shared managers
/// and physics.
/// </summary>
[Collection(nameof(Yard))]
public class PlayerTests
{
    const float Ground = Yard.Ground;

    static readonly Vector2 Rest = default, Forward = new(0, 1), Right = new(1, 0);

    /// <summary>
    /// The lowest rate comes first: its places are what the others are compared with, and its frame
    /// length sets the tolerance.
    /// </summary>
    static readonly int[] FrameRates = [30, 60, 240];

    /// <summary>Takes the player through a way at all frame rates: at equal times the places differ by at most two frames at the lowest.</summary>
    /// <param name="speed">the highest on the way</param>
    /// <param name="way">reports what has to be the same</param>
    static void AtEveryRate(float speed, Vector3 start, Action<PlayerYard, int, Action<Vector3>> way)
    {
        // Filled by the first rate, so 30 frames are compared with themselves and the later rates
        // with them.
        List<Vector3>? first = null;
        foreach (var rate in FrameRates)
        {
            using var yard = new PlayerYard();
            yard.Place(start);
            // Lets the player settle for 0.2 seconds before the way begins; a player placed in the
            // air is already falling by then.
            yard.Go(Rest, 0.2f, rate);
            var places = new List<Vector3>();
            way(yard, rate, places.Add);
            first ??= places;
            // Zip stops at the shorter list, so a way has to mark equally often at each rate. With
            // speed 4 two places may lie 2 * 4 / 30 = 0.27 apart.
            foreach (var (place, other) in places.Zip(first))
                Assert.True((place - other).Length <= 2 * speed / FrameRates[0], $"{place} at {rate} frames, {other} at {FrameRates[0]}");
        }
    }

    [Fact]
    public void Runs_where_the_stick_points_and_tells_the_server_until_it_rests() => AtEveryRate(4, new(0, Ground, 0), (yard, rate, mark) =>
    {
        // The reports are kept statically, so those from settling have to go before a second at
        // rest can be shown to send none.
        MoveReports.Types.Clear();
        yard.Go(Rest, 1, rate);
        Assert.Empty(MoveReports.Types);

        yard.Go(Forward, 2, rate);
        mark(yard.Position);
        // Two seconds at 4 would make 8; the lower bound leaves room for getting up to speed.
        Assert.InRange(yard.Position.Z, 7.3f, 8);
        // Counts reports over two seconds with the same bounds at 30 and at 240 frames, so
        // reporting may not follow the frame rate.
        Assert.InRange(MoveReports.Types.Count, 8, 22);
        yard.Go(Right, 1, rate);
        mark(yard.Position);
        Assert.InRange(yard.Position.X, 3.4f, 4);

        yard.Go(Rest, 1, rate);
        var (position, drawn) = (yard.Position, yard.Player.GetAttrGoPosition());
        // The second before this one may still report the stop. After it neither a report nor a
        // change of position is allowed, and the drawn body has to have caught up.
        MoveReports.Types.Clear();
        yard.Go(Rest, 1, rate);
        Assert.Empty(MoveReports.Types);
        Assert.Equal(position, yard.Position);
        Assert.True((position - drawn).Length < 0.03f, $"drawn at {drawn}, not {position}");
    });

    [Fact]
    public void Turns_round_as_quickly_at_any_frame_rate()
    {
        var ways = new List<Vector3>();
        // Has rates of its own, since the places are compared with a fixed 0.3 instead of a bound
        // that follows from the speed.
        foreach (var rate in (ReadOnlySpan<int>)[30, 60, 144, 360])
        {
            using var yard = new PlayerYard();
            yard.Place(new(0, Ground, 0));
            yard.Go(Forward, 1, rate);
            yard.Go(-Forward, 0.3f, rate);
            // Forward is turned by the player's rotation: a Z below -0.95 means that after 0.3
            // seconds the player looks almost straight back.
            Assert.True((yard.Player.GetLocalAttrVirtualRot() * Vector3.Forward).Z < -0.95f, $"at {rate} frames");
            yard.Go(-Forward, 0.7f, rate);
            ways.Add(yard.Position);
        }
        Assert.All(ways, way => Assert.InRange((way - ways[0]).Length, 0, 0.3f));
    }

    [Fact]
    public void Walks_along_a_path_at_its_usual_speed() => AtEveryRate(1.5f, new(0, Ground, 0), (yard, rate, mark) =>
    {
        WayPointTests.Send(yard.Player, new Vector3(0, Ground, 20));
        // The first second is for getting up to speed; only the next one is measured, and at 1.5
        // it covers about 1.5.
        yard.Go(Rest, 1, rate);
        var from = yard.Position.Z;
        yard.Go(Rest, 1, rate);
        Assert.InRange(yard.Position.Z - from, 1.4f, 1.6f);
        mark(yard.Position);
    });

    [Fact]
    public void The_last_order_to_run_somewhere_counts()
    {
        using var yard = new PlayerYard();
        yard.Place(new(0, Ground, 0));
        // After half a second the player is still on its way to this place, so the second order
        // has to replace the first one instead of waiting for its end.
        RunTo(new(0, Ground, 9));
        yard.Go(Rest, 0.5f, 60);
        RunTo(new(3, Ground, 0));
        yard.Go(Rest, 3, 60);
        Assert.True((yard.Position - new Vector3(3, Ground, 0)).Length < 0.2f, yard.Position.ToString());

        static void RunTo(Vector3 place) =>
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputAutoMove, true, EAutoMoveType.ERunToTargetPos, place, Vector3.Zero);
    }

    [Fact]
    public void Who_dies_in_the_air_falls_down() => AtEveryRate(10, new(0, Ground, 0), (yard, rate, mark) =>
    {
        PlayerYard.Press(EEventLocalType.InputJump);
        yard.Go(Forward, 0.3f, rate);
        Assert.True(yard.Position.Y > Ground + 0.5f);
        // Death comes while the player is more than 0.5 above the ground. The stick stays forward
        // afterwards, and both the position and the drawn body still have to come down.
        yard.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateDead);
        yard.Go(Forward, 1.5f, rate);
        mark(yard.Position);
        Assert.Equal((EActorState.ActorStateDead, Ground, Ground), (yard.State, MathF.Round(yard.Position.Y, 1), MathF.Round(yard.Player.GetAttrGoPosition().Y, 1)));
    });

    [Fact]
    public void Jumps_twice_and_lands() => AtEveryRate(10, new(0, Ground, 0), (yard, rate, mark) =>
    {
        // Belongs to one call of the way, so the highest point starts anew at each rate. Rise
        // raises it after each frame, because the top may lie between two marks.
        var top = 0f;
        PlayerYard.Press(EEventLocalType.InputJump);
        // At 30 frames this is 10.5 frames and so 11 are run, a little longer than at 60 or 240;
        // the tolerance takes in such differences.
        yard.Go(Forward, 0.35f, rate, Rise);
        mark(yard.Position);
        Assert.Equal(EActorState.ActorStateJump, yard.State);
        Assert.InRange(top, Ground + 1.1f, Ground + 1.35f);
        // Pressed in the air, this adds about as much height again: the top goes from about 1.2 to
        // about 2.4 above the ground.
        PlayerYard.Press(EEventLocalType.InputJump);
        yard.Go(Forward, 0.4f, rate, Rise);
        mark(yard.Position);
        Assert.InRange(top, Ground + 2.3f, Ground + 2.6f);
        // There is no third jump in the air.
        PlayerYard.Press(EEventLocalType.InputJump);
        // The top must not change any more, and the state has to be falling instead of jumping.
        yard.Go(Forward, 0.3f, rate, Rise);
        Assert.InRange(top, Ground + 2.3f, Ground + 2.6f);
        Assert.Equal(EActorState.ActorStateFall, yard.State);
        yard.Go(Forward, 0.5f, rate);
        mark(yard.Position);
        Assert.Equal(EActorState.ActorStateDefault, yard.State);
        Assert.InRange(yard.Position.Y, Ground, Ground + 0.03f);

        void Rise() => top = MathF.Max(top, yard.Position.Y);
    });

    [Fact]
    public void Glides_out_of_a_flow_and_rolls_when_it_lands() => AtEveryRate(12, new(0, Ground + 9, -28), (yard, rate, mark) =>
    {
        PlayerYard.Press(EEventLocalType.InputFlow);
        yard.Go(Forward, 1, rate);
        mark(yard.Position);
        Assert.Equal((EActorState.ActorStateFlow, true), (yard.State, HasWind()));
        PlayerYard.Press(EEventLocalType.InputGlide);
        yard.Go(Rest, 2, rate);
        mark(yard.Position);
        Assert.Equal((EActorState.ActorStateGlide, false), (yard.State, HasWind()));
        Assert.InRange(yard.Position.Z, -6, 0);
        // The roll is over before the three seconds are, so the states are gathered after each
        // frame instead of being read at the end.
        var states = new HashSet<EActorState>();
        yard.Go(Rest, 3, rate, () => states.Add(yard.State));
        Assert.Contains(EActorState.ActorStateRush, states);
        Assert.Equal(EActorState.ActorStateDefault, yard.State);
        Assert.InRange(yard.Position.Y, Ground, Ground + 0.03f);

        bool HasWind() => ZEntityHelper.HasClientBuff(yard.Player, StringConstDefine.EFFECT_FLOW_BODY);
    });

    [Fact]
    public void Falls_into_the_water_swims_and_climbs_out() => AtEveryRate(20, new(0, Ground + 8, 0), (yard, rate, mark) =>
    {
        // Placed while the player is still falling. The water reaches up to Ground + 3, and the
        // bank behind it, from Z 4 on, up to Ground + 3.3, where the player has to stand in the
        // end.
        Yard.Block(new(0, Ground + 1.5f, 0), new(20, 3, 20), ZLayerUtils.LAYER_WATER);
        yard.Yard.Block(new(0, Ground + 1.65f, 10), new(30, 3.3f, 12));
        yard.Go(Rest, 3, rate);
        mark(yard.Position);
        Assert.Equal(EActorState.ActorStateSwim, yard.State);
        Assert.InRange(yard.Position.Y, Ground + 1.6f, Ground + 1.9f);
        yard.Go(Forward, 5, rate);
        mark(yard.Position);
        Assert.Equal(EActorState.ActorStateDefault, yard.State);
        Assert.InRange(yard.Position.Y, Ground + 3.3f, Ground + 3.33f);
    });

    [Fact]
    public void Runs_up_a_wall_and_over_its_top() => AtEveryRate(9, new(0, Ground, 0), (yard, rate, mark) =>
    {
        // The front of the wall is at Z 8 - 4 = 4 and its top at Ground + 6. After two seconds the
        // player has to be on its face, after four on its top and still running.
        Yard.Block(new(0, Ground + 3, 8), new(20, 6, 8), ZLayerUtils.LAYER_DEFAULT);
        yard.Go(Forward, 2, rate);
        mark(yard.Position);
        Assert.Equal(EActorState.ActorStatePedalWall, yard.State);
        yard.Go(Forward, 2, rate);
        Assert.Equal(EActorState.ActorStateDefault, yard.State);
        Assert.InRange(yard.Position.Y, Ground + 6, Ground + 6.03f);
        Assert.Equal(EMoveSpeedType.Run, yard.Player.GetComponent<ZStateMoveLevelComp>()!.SpeedType);
    });

    [Fact]
    public void A_face_that_is_kept_lasts_until_the_next_step()
    {
        using var yard = new PlayerYard(PlayerYard.Fox);
        yard.Place(new(0, Ground, 0));
        yard.Player.Model.SetAttrEmoteInfo(1, isFixed: true);
        yard.Go(Rest, 0.5f, 60);
        Assert.True(yard.Player.Model!.GetAttrEmoteInfoInFixedEmote());
        yard.Go(Forward, 0.1f, 60);
        Assert.False(yard.Player.Model!.GetAttrEmoteInfoInFixedEmote());
    }

    [Fact]
    public void What_a_dodge_barely_misses_is_felt_along_its_way()
    {
        using var yard = new PlayerYard(PlayerYard.Fox);
        yard.Place(new(0, Ground, 0));
        // The colliders are looked up only once the model is loaded, and the model manager has to
        // be updated by hand for that.
        yard.Until(() =>
        {
            ZModelLodManager.Instance.Update(0.1f);
            return yard.Player.Model!.Loaded;
        });
        yard.Go(Forward, 0.5f, 60);
        Assert.True(ZColliderMgr.Instance.TryGetCommonColliderList(yard.Player, out var colliders));
        BoxCollider? box = null;
        while (colliders.MoveNext())
            box ??= colliders.Current as BoxCollider;
        Assert.False(box!.Enabled);
        // Taken before the dash, since the box is stretched during it. It has to grow by the way
        // covered, within 0.3, and to be narrow and disabled again after the dash.
        var (from, narrow) = (yard.Position, box.Size.Z);
        PlayerYard.Press(EEventLocalType.InputDash);
        yard.Go(Forward, 0.3f, 60);
        Assert.Equal((EActorState.ActorStateRush, true), (yard.State, box.Enabled));
        Assert.Equal(narrow + (yard.Position - from).Length, box.Size.Z, 0.3f);
        yard.Go(Rest, 2, 60);
        Assert.Equal((false, narrow), (box.Enabled, box.Size.Z));
    }

    [Fact]
    public void What_is_no_number_moves_nobody_and_is_logged_once()
    {
        using var yard = new PlayerYard();
        yard.Place(new(0, Ground, 0));
        yard.Go(Rest, 0.2f, 60);
        var place = yard.Position;
        // From here the speed is no number for 30 frames, and then a position is none either; both
        // together may log one error.
        yard.Player.SetAdditiveSpeed(float.NaN);
        var errors = LoggedErrors.During(() =>
        {
            yard.Go(Forward, 0.5f, 60);
            ZWorld.Instance.ForceSyncPlayerPos(new(float.NaN, 0, 0), false, false);
        });
        Assert.Equal(place, yard.Position);
        Assert.Single(errors);
    }

    [Fact]
    public void A_lower_maximum_takes_the_stamina_above_it()
    {
        // These services turn the record into attributes. The number comes in hundredths, so
        // 300_00 means 300.
        using var yard = new PlayerYard(typeof(AttrMaxOriginEnergyConverter), typeof(AttrComponentConverterManager), typeof(FloatAttrParser), typeof(ZAttrCollectionFilter));
        yard.Place(new(0, Ground, 0));
        yard.Player.ParseAttrProto(Records.Of((EAttrType.AttrMaxOriginEnergy, Records.Number(300_00))));
        // Place filled the stamina up to 1000; the new maximum of 300 has to pull the current
        // amount down as well.
        Assert.Equal((300, 300), (yard.Player.GetLocalAttrMaxOriginEnergy(), yard.Player.GetLocalAttrOriginEnergy()));
    }
}
