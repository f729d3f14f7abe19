using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>A bullet that the client made itself.</summary>
[ZPureComponentStorageType(typeof(ClientBulletEnt__Storage))]
public sealed partial class ClientBulletEnt : ZEntity<ClientBulletEnt>;
