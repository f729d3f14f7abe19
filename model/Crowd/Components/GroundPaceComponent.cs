/*
 * Gives an entity one GroundPace value as component data.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

public struct GroundPaceComponent : IComponent
{
    public GroundPace value;
}
