using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Movement;

[Collection(nameof(Yard))]
public class PlayerTests
{
    const float Ground = Yard.Ground;

    /// <summary>Places may differ by the way of two frames at the lowest rate.</summary>
    const float TwoFrames = 2 * 4 / 30f;

    public static TheoryData<int> FrameRates => [30, 60, 240];

    [Theory]
    [MemberData(nameof(FrameRates))]
    public void Runs_where_the_stick_points_and_tells_the_server_until_it_rests(int framesPerSecond)
    {
        using var yard = new PlayerYard();
        yard.Place(new(0, Ground, 0));
        yard.Go(default, 0.5f, framesPerSecond);
        MoveReports.Types.Clear();
        yard.Go(default, 1, framesPerSecond);
        Assert.Empty(MoveReports.Types);

        yard.Go(new(0, 1), 2, framesPerSecond);
        Assert.InRange(yard.Position.Z, 8 - 0.3f - TwoFrames, 8);
        Assert.InRange(MoveReports.Types.Count(type => type == EUserControlType.EUserControlMoveTo), 8, 22);
        yard.Go(new(1, 0), 1, framesPerSecond);
        Assert.InRange(yard.Position.X, 4 - 2 * TwoFrames, 4);

        yard.Go(default, 1, framesPerSecond);
        var (position, drawn) = (yard.Position, yard.Player.GetAttrGoPosition());
        MoveReports.Types.Clear();
        yard.Go(default, 1, framesPerSecond);
        Assert.Empty(MoveReports.Types);
        Assert.Equal(position, yard.Position);
        Assert.True((position - drawn).Length < 0.03f, $"drawn at {drawn}, not {position}");
    }

    [Theory]
    [MemberData(nameof(FrameRates))]
    public void Jumps_twice_and_lands(int framesPerSecond)
    {
        using var yard = new PlayerYard();
        yard.Place(new(0, Ground, 0));
        yard.Go(default, 0.5f, framesPerSecond);
        var top = 0f;
        PlayerYard.Press(EEventLocalType.InputJump);
        yard.Go(default, 0.35f, framesPerSecond, Rise);
        Assert.Equal(EActorState.ActorStateJump, yard.State);
        Assert.InRange(top, Ground + 1.1f, Ground + 1.35f);
        PlayerYard.Press(EEventLocalType.InputJump);
        yard.Go(default, 0.4f, framesPerSecond, Rise);
        Assert.InRange(top, Ground + 2.3f, Ground + 2.6f);
        // There is no third jump in the air.
        PlayerYard.Press(EEventLocalType.InputJump);
        yard.Go(default, 0.3f, framesPerSecond, Rise);
        Assert.InRange(top, Ground + 2.3f, Ground + 2.6f);
        Assert.Equal(EActorState.ActorStateFall, yard.State);
        yard.Go(default, 0.5f, framesPerSecond);
        Assert.Equal(EActorState.ActorStateDefault, yard.State);
        Assert.InRange(yard.Position.Y, Ground, Ground + 0.03f);

        void Rise() => top = MathF.Max(top, yard.Position.Y);
    }
}
