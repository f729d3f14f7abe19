using Orvex.ZGame.Pure;
using Zproto;

namespace Zservice;

/// <summary>An entity that the server speaks of.</summary>
public interface IServerActor
{
    ZPureComponentStorage PureComponents { get; }

    long Uuid { get; }

    bool IsDestroying { get; }

    /// <summary>Whether it steers a vehicle.</summary>
    bool IsVehicleController { get; }

    /// <summary>Where its model stands; the origin without one.</summary>
    Vector3 GoPosition { get; }

    /// <summary>Without the tests that a change of its own would have to pass.</summary>
    void ForceSwitchState(EActorState state);
}
