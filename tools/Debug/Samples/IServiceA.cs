/*
 * Lets ServiceB read a number without naming the class ServiceA.
 */
namespace Orvex.ZGame.DI.Samples;

public interface IServiceA { int Value { get; } }
