/*
 * Tells which piece's previewed rotation PreviewRotateSystem has just updated.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame.Home;

[RegisterMessageBroker]
public readonly record struct EntityPreviewRotateMessage(long Uuid, Quaternion Rotation);
