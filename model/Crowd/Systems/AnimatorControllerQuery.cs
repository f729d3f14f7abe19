using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>All bodies; those whose controller is off keep pace with the ground, too.</summary>
public readonly struct AnimatorControllerQuery : IAnimatorControllerQueryCreator
{
    public EntityQuery CreateQuery(EntityStore store) => store.Query().All<GroundPaceComponent, AnimatorControllerLayerComponent>().Present<AnimatorControllerComponent>().Build();
}
