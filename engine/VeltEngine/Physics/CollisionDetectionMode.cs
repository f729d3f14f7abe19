/*
 * Numbers four collision detection modes; an unset field is Discrete.
 */
namespace VeltEngine.Physics;

public enum CollisionDetectionMode
{
    Discrete = 0,
    Continuous = 1,
    ContinuousDynamic = 2,
    ContinuousSpeculative = 3,
}
