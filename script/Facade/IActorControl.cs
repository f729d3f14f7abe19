using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves an actor past its own control, and tells what it is able to do.</summary>
public interface IActorControl
{
    /// <summary>Turns the actor and its body at once.</summary>
    void SimpleRotate(ZEntity actor, Quaternion rotation);

    /// <inheritdoc cref="SimpleRotate"/>
    void SimpleMove(ZEntity actor, Vector3 position, bool isStickGround);

    ECheckEnterResult CanEnterState(ZEntity actor, EActorState state);

    bool IsGrounded(ZEntity actor);

    /// <summary>It stands on a slope that is too steep.</summary>
    bool IsSliding(ZEntity actor);

    bool IsInWater(ZEntity actor);

    /// <summary>Sends the actor along a stored path; false when there is no point to go to.</summary>
    bool ApplyWayPoint(ZEntity actor, string path);

    void DiscardWayPoint(ZEntity actor);
}
