using Orvex.ZGame.DI;

namespace Orvex;

/// <summary>The server has said which scene the player enters.</summary>
[RegisterMessageBroker]
public readonly record struct PrepareSceneSwitchEvent(int SceneId);
