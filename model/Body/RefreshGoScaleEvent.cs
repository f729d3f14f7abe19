using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>A body is to take its size again.</summary>
/// <param name="IgnoreScale">the plain size of its template</param>
[RegisterMessageBroker]
public readonly record struct RefreshGoScaleEvent(ZModel? Model, bool IgnoreScale);
