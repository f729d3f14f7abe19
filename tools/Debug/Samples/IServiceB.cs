/*
 * Lets ServiceA read a number without naming the class ServiceB.
 */
namespace Orvex.ZGame.DI.Samples;

public interface IServiceB { int Value { get; } }
