namespace Halvor.Plugins.Porpex;

/// <param name="Retry">Takes the decision, at any later time.</param>
public readonly record struct MessageArgs(string Message, uint Code, Action<bool> Retry);
