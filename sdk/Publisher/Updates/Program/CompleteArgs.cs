/*
 * Tells whether a run completed, together with its code.
 */
namespace Halvor.Plugins.Porpex;

public readonly record struct CompleteArgs(bool IsComplete, uint Code);
