using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Writing it tells that the power of an outline changed.</summary>
[NotifyChanged]
public struct ModelOutlinePowerComponent;
