/*
 * Declares a service built from the queries over node and simple collider components.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[RegisterService]
public sealed class ZColliderQueryService
{
    public ZColliderQueryService(IPureEntityQuery<ZNodeColliderComponent> nodeQuery, IPureEntityQuery<ZSimpleColliderComponent> simpleQuery) { }
}
