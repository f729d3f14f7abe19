/*
 * Carries one text for SampleSceneEntryPoint to log within its scene.
 */
namespace Orvex.ZGame.DI.Samples;

public readonly record struct SceneScopeEventMessage(string Message);
