/*
 * Plays the foot effect of a wall run when the foot flag of an entity changes, provided that it is
 * in the pedal-wall state and has a direction to run in.
 */
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Feet that run along a wall are seen to touch it.</summary>
[RegisterService]
public sealed class FootFlagWatcherSystem : ZSystemBase
{
    public FootFlagWatcherSystem(IPureEntityQuery<LocalAttrFootFlagComponent> query) =>
        query.Subscribe<PureComponentChangedEvent<LocalAttrFootFlagComponent>>(static change => onAttrChanged(change.Aspect.Entity as ZEntity)).DisposeWith(this);

    static void onAttrChanged(ZEntity? entity)
    {
        // A null entity fails this test too, as null equals no state. The effect looks against the
        // wall normal, that is, into the wall.
        if (entity?.StateMachine.CurrentState == EActorState.ActorStatePedalWall && entity.GetAttr<Vector2>(EAttrLocalType.EParkourPedalWallInputDir) != Vector2.Zero)
            entity.GetComponent<ParkourShowComp>()?.PlayPedalWallFootEffect(entity.GetFootFlag(), ZMathExtension.LookRotation(-entity.GetAttr<Vector3>(EAttrLocalType.EParkourPedalWallNormal)));
    }
}
