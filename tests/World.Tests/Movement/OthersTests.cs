/*
 * Checks how the character of another player follows the records that the server sends. The
 * constructor brings the character into a yard that runs the listed attribute systems; the tests
 * then pass records through Tell and let frames go by. Two positions matter: the virtual one,
 * where the character is reckoned to be, and the go position, where it is drawn. The last test
 * closes the circle: reports of the yard's own player are delayed and fed to the other character,
 * which must keep close to him.
 */
using DAraz.Pool;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.Define;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Attributes;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Movement;

/// <summary>Another player's character, which goes where the server says.</summary>
[Collection(nameof(Yard))]
public sealed class OthersTests : IDisposable
{
    const float Ground = Yard.Ground;

    readonly PlayerYard yard = new(
        typeof(MoveAttrWatcherSystem), typeof(StateAttrWatcherSystem), typeof(AttrPosConverter), typeof(AttrTargetPosConverter), typeof(AttrDirConverter), typeof(AttrTargetDirConverter),
        typeof(AttrMoveTypeFilter), typeof(AttrVelocityFilter), typeof(AttrStateFilter), typeof(AttrThrowMoveFilter),
        typeof(AttrComponentConverterManager), typeof(FloatAttrParser), typeof(Vector3AttrParser), typeof(ZAttrCollectionFilter));

    readonly CharEnt other = ZObjectPool<CharEnt>.Shared.Rent();

    public OthersTests()
    {
        yard.Place(new(0, Ground, 0));
        // The first records already hold place, target and state. Target and place are the same,
        // so the character stands still at first.
        Assert.True(other.PreInit(ZEntity.CharIdToUuid(8), Records.Of(At(2, 3), Towards(2, 3), (EAttrType.AttrState, [(byte)EActorState.ActorStateDefault]))));
        other.ModelId = ZGlobalMgr<Global>.Instance.MaleModelId;
        Assert.True(other.Init());
        Assert.True(ZEntityMgr.Instance.AddEntity(other));
    }

    public void Dispose() => yard.Dispose();

    [Fact]
    public void Stands_where_it_came_and_runs_to_where_it_is_going()
    {
        Assert.Equal(new(2, Ground, 3), Rounded(other.GetLocalAttrVirtualPos()));
        // Velocity travels in hundredths as a varint: F4 03 is 500, which is read as 5 m/s.
        Tell(At(2, 3), Towards(2, 9), (EAttrType.AttrMoveType, [(byte)EMoveType.MoveRun]), (EAttrType.AttrVelocity, [0xF4, 0x03]));
        Assert.Equal((5, EMoveType.MoveRun, new(0, 0, 1)), (other.GetAttrVirtualMoveVelocity(), other.GetLocalAttrVirtualMoveType(), other.GetAttr<Vector3>(EAttrLocalType.EVirtualMoveDir)));
        yard.Go(default, 0.5f, 60);
        // From 3, half a second at 5 m/s leads to 5.5.
        Assert.InRange(other.GetLocalAttrVirtualPos().Z, 5, 6);
    }

    [Fact]
    public void Keeps_its_lead_on_the_way_but_not_what_it_is_off_it()
    {
        // The way runs along z from 3 to 9. Being 2 m ahead on it is kept, being 0.5 m beside it
        // is not, so (2.5, 5) becomes (2, 5).
        other.SetLocalAttrVirtualPos(new(2.5f, Ground, 5));
        Tell(At(2, 3), Towards(2, 9));
        Assert.Equal(new(2, Ground, 5), Rounded(other.GetLocalAttrVirtualPos()));
        // Now the character lags: 1 is behind the new place 4, with the target still at 9, so it
        // is moved up to 4.
        other.SetLocalAttrVirtualPos(new(2, Ground, 1));
        Tell(At(2, 4));
        Assert.Equal(new(2, Ground, 4), Rounded(other.GetLocalAttrVirtualPos()));
    }

    [Fact]
    public void A_place_that_is_none_is_dropped()
    {
        LoggedErrors.During(() => Tell((EAttrType.AttrPos, Records.Place(float.NaN, 0, 0))));
        Assert.Equal(new(2, Ground, 3), Rounded(other.GetLocalAttrVirtualPos()));
    }

    [Fact]
    public void Is_in_the_state_that_the_server_says()
    {
        Tell((EAttrType.AttrState, [(byte)EActorState.ActorStateDead]));
        Assert.Equal((EActorState.ActorStateDead, (int)EActorState.ActorStateDead), (other.StateMachine.CurrentState, (int)other.GetLocalAttrState()));
    }

    [Fact]
    public void Dust_rises_when_it_is_seen_to_land()
    {
        // NaN stands for dust not yet seen. If none rises, the value stays NaN, which is out of
        // any range, and the test fails.
        var (dustAt, air) = (float.NaN, new Vector3(2, Ground + 2, 3));
        Tell((EAttrType.AttrState, [(byte)EActorState.ActorStateJump]));
        other.SetLocalAttrVirtualPos(air);
        other.SetAttrGoPosition(air);
        // The server has it land while it is still drawn 2 m up. Dust must wait until the drawn
        // feet are within a step's height of the ground.
        Tell((EAttrType.AttrState, [(byte)EActorState.ActorStateDefault]), At(2, 3), Towards(2, 3));
        other.SetLocalAttrVirtualPos(air with { Y = Ground });
        yard.Go(default, 1, 60, () =>
        {
            if (float.IsNaN(dustAt) && ZEntityHelper.HasClientBuff(other, StringConstDefine.EFFECT_JUMP_DUST))
                dustAt = other.GetAttrGoPosition().Y;
        });
        Assert.InRange(dustAt, Ground, Ground + ZGlobalMgr<Global>.Instance.MoveStepOffset);
    }

    /// <summary>Its second level has no row of its own.</summary>
    [Fact]
    public void Is_held_by_the_skill_that_seized_it()
    {
        // The fields are target 100, skill 1101, level 2 and stage 3. Level 2 would be 110102, but
        // without such a row the first level is taken: 1101 * 100 + 1 = 110101.
        Tell((EAttrType.AttrStiffThrowMoveInfo, [0x08, 100, 0x10, .. Records.Number(1101), 0x18, 2, 0x20, 3]));
        Assert.Equal(new ThrowMoveComponent { TargetUuid = 100, SkillId = 110101, SkillStageId = 3 }, other.PureComponents.Get<ThrowMoveComponent>());
    }

    [Fact]
    public void What_no_table_knows_is_logged_once_and_moves_nobody()
    {
        var place = other.GetLocalAttrVirtualPos();
        var errors = LoggedErrors.During(() =>
        {
            for (var i = 0; i < 3; i++)
            {
                Tell((EAttrType.AttrState, [0xC1, 0x60]));
                yard.Go(default, 0.1f, 60);
                // The known state in between makes the unknown one arrive as a change in each
                // round, yet three rounds may log a single error.
                Tell((EAttrType.AttrState, [(byte)EActorState.ActorStateDefault]), (EAttrType.AttrMoveType, [99]));
                yard.Go(default, 0.1f, 60);
            }
        });
        Assert.Equal(place, other.GetLocalAttrVirtualPos());
        Assert.Single(errors);
    }

    /// <summary>The server passes on every tenth of a second what the player reports, and it takes a twentieth to arrive.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(240)]
    public void Follows_a_running_player_closely_and_smoothly(int rate)
    {
        // Times are in seconds. The gap may be what the player runs in most: 0.3 * 4 = 1.2 m.
        const float interval = 0.1f, delay = 0.05f, most = 0.3f, speed = 4;
        (EAttrType, byte[])[]? report = null;
        var onTheWay = new Queue<((EAttrType, byte[])[] Report, float At)>();
        var (time, passedOn, gap, step) = (0f, 0f, 0f, 0f);
        var drawn = other.GetAttrGoPosition();
        // A newer report overwrites one that was not yet passed on, so only the latest goes out.
        MoveReports.Heard = info => report = Of(info, speed);

        yard.Go(default, 0.5f, rate, Pass);
        yard.Go(new(0, 1), 1, rate, Pass);
        (gap, step) = (0, 0);
        yard.Go(new(0, 1), 1, rate, Pass);
        Assert.InRange(gap, 0, most * speed);
        // Step is the fastest drawn speed in m/s. Below 3.6 the character would never have reached
        // the pace, above 8 it would have jumped.
        Assert.InRange(step, speed * 0.9f, speed * 2);
        yard.Go(new(1, 0), 0.7f, rate, Pass);
        // The change of direction gets 0.7 seconds to settle before the gap is measured again.
        gap = 0;
        yard.Go(new(1, 0), 0.5f, rate, Pass);
        Assert.InRange(gap, 0, most * speed);
        yard.Go(default, 1, rate, Pass);
        Assert.InRange((drawn - yard.Position).Length, 0, 0.05f);

        // Runs once a frame: passes on a waiting report at most every 0.1 seconds, delivers those
        // whose time has come in the order they were sent, and then measures. Distance times rate
        // turns the way of one frame into a speed, so the limits hold for all three frame rates.
        void Pass()
        {
            time += 1f / rate;
            if (report != null && time >= passedOn + interval)
            {
                onTheWay.Enqueue((report, time + delay));
                (report, passedOn) = (null, time);
            }
            while (onTheWay.TryPeek(out var next) && next.At <= time)
                Tell(onTheWay.Dequeue().Report);
            step = MathF.Max(step, (other.GetAttrGoPosition() - drawn).Length * rate);
            drawn = other.GetAttrGoPosition();
            gap = MathF.Max(gap, (drawn - yard.Player.GetAttrGoPosition()).Length);
        }
    }

    /// <summary>
    /// Turns what the player reports into the records that others receive. Angles and velocity
    /// become whole hundredths, so 4 m/s is sent as 400; whoever isn't running gets velocity 0.
    /// </summary>
    static (EAttrType, byte[])[] Of(UserControlInfo info, float speed)
    {
        var (from, to) = (info.CurPos!, info.DestPos!);
        var isMoving = (EMoveType)info.SecondaryType == EMoveType.MoveRun;
        return
        [
            (EAttrType.AttrPos, Records.Place(from.X, from.Y, from.Z)), (EAttrType.AttrDir, Records.Number((long)(from.Dir * 100))),
            (EAttrType.AttrTargetPos, Records.Place(to.X, to.Y, to.Z)), (EAttrType.AttrTargetDir, Records.Number((long)(to.Dir * 100))),
            (EAttrType.AttrMoveType, Records.Number(info.SecondaryType)), (EAttrType.AttrVelocity, Records.Number(isMoving ? (long)(speed * 100) : 0)),
        ];
    }

    void Tell(params ReadOnlySpan<(EAttrType, byte[])> records)
    {
        // The clock moves on by a millisecond only, so even at 5 m/s the character gets no further
        // than 5 mm, which Rounded hides.
        EngineHost.Step(0.001f);
        other.ParseAttrProto(Records.Of(records));
        yard.EndFrame();
    }

    static (EAttrType, byte[]) At(float x, float z) => (EAttrType.AttrPos, Records.Place(x, Ground, z));

    static (EAttrType, byte[]) Towards(float x, float z) => (EAttrType.AttrTargetPos, Records.Place(x, Ground, z));

    static Vector3 Rounded(Vector3 place) => new(MathF.Round(place.X, 1), MathF.Round(place.Y, 1), MathF.Round(place.Z, 1));
}
