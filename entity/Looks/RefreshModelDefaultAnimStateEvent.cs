using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>The model may stand differently now.</summary>
[RegisterMessageBroker]
public readonly record struct RefreshModelDefaultAnimStateEvent(ZModel? Model);
