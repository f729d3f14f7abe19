using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Something was placed in a house, changed or taken away.</summary>
[RegisterMessageBroker]
public readonly record struct CommunityStructureUpdateMessage(StructureOpType OpType, long Uuid, Structure? Structure, HouseEnt? HouseEnt);
