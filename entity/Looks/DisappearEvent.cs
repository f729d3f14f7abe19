using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>An entity's body fades from one value to another.</summary>
/// <param name="Time">seconds</param>
/// <param name="Type">a value of <see cref="EDisappearType"/></param>
[RegisterMessageBroker]
public readonly record struct DisappearEvent(ZEntity Entity, float StartValue, float EndValue, float Time, uint Type);
