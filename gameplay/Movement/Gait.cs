using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>How a body of some kind starts, turns and stops.</summary>
public readonly record struct Gait
{
    /// <summary>Moves to where it looks, and turns by degrees at a time. Others look to where they move.</summary>
    public bool TurnsByAngle { get; init; }

    /// <summary>Degrees a second of what is drawn, whatever the body does; null for those of its move.</summary>
    public float? TurnVelocity { get; init; }

    /// <summary>Seconds until it has its speed.</summary>
    public float StartTime { get; init; }

    /// <summary>Who is slowed down starts more slowly too.</summary>
    public bool StartFollowsAnimation { get; init; }

    /// <summary>Slides on when it turns round in a dash.</summary>
    public bool HasDashTurn { get; init; }

    /// <summary>Takes a last step before it stands.</summary>
    public bool HasLastSteps { get; init; }

    public bool RunsParkour { get; init; }

    /// <summary>The way of who lands from a run and does not go on; null for those who just walk out of it.</summary>
    public string? LandingCurve { get; init; }

    public float LandingTime { get; init; }

    public static Gait OnFoot
    {
        get
        {
            var global = ZGlobalMgr<Global>.Instance;
            return new()
            {
                TurnsByAngle = global.AngleSpeedRotate,
                StartTime = global.MoveStartTime,
                StartFollowsAnimation = true,
                HasDashTurn = true,
                HasLastSteps = true,
                RunsParkour = true,
            };
        }
    }
}
