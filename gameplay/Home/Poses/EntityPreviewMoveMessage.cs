/*
 * Tells which piece's previewed position PreviewMoveSystem has just updated.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame.Home;

[RegisterMessageBroker]
public readonly record struct EntityPreviewMoveMessage(long Uuid, Vector3 Position);
