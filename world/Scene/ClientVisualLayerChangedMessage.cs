/*
 * Tells subscribers which visual layer the player left and which one followed; SceneMgr publishes
 * it.
 */
using Orvex.ZGame.DI;

namespace Orvex;

[RegisterMessageBroker]
public readonly record struct ClientVisualLayerChangedMessage(int LastVisualLayerId, int VisualLayerId);
