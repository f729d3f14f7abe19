using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>Furniture is being built. The list is valid only while the message is delivered.</summary>
[RegisterMessageBroker]
public readonly record struct BuildFurnitureInfoChangeEvent(RepeatedField<NotifyBuildFurnitureOp> BuildFurnitureInfos);
