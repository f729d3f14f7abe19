using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Nobody holds an entity whose attributes come anew.</summary>
[RegisterService]
public sealed class ThrowMoveResetService(IPureEntityQuery<ThrowMoveComponent> query) : AttrResetServiceBase<ThrowMoveComponent>(query);
