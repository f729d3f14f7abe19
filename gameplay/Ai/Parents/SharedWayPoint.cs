using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>A path that tasks share. Whoever made the list gives it back.</summary>
public sealed class SharedWayPoint : SharedVariable<ZList<ZPathWayPoint>>
{
    public static implicit operator SharedWayPoint(ZList<ZPathWayPoint> points) => new() { Value = points };
}
