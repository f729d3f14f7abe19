using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Conditions of this type have to be tested again.</summary>
/// <param name="Uuid">the entity concerned, or 0</param>
[RegisterMessageBroker]
public readonly record struct ConditionEvent(EGlobalConditionType ConditionType, long Uuid);
