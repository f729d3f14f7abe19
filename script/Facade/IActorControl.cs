using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves an actor past its own control, and tells what it is able to do.</summary>
public interface IActorControl
{
    /// <summary>Turns the actor and its body at once.</summary>
    void SimpleRotate(IActor actor, Quaternion rotation);

    /// <inheritdoc cref="SimpleRotate"/>
    void SimpleMove(IActor actor, Vector3 position, bool isStickGround);

    ECheckEnterResult CanEnterState(IActor actor, EActorState state);

    bool IsGrounded(IActor actor);

    /// <summary>It stands on a slope that is too steep.</summary>
    bool IsSliding(IActor actor);

    bool IsInWater(IActor actor);

    /// <summary>Sends the actor along a stored path; false when there is no point to go to.</summary>
    bool ApplyWayPoint(IActor actor, string path);

    void DiscardWayPoint(IActor actor);
}
