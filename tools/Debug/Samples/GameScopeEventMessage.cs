/*
 * Carries one text for SampleGameEntryPoint to log, whoever published it.
 */
namespace Orvex.ZGame.DI.Samples;

public readonly record struct GameScopeEventMessage(string Message);
