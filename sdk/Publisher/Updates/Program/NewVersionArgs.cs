namespace Halvor.Plugins.Porpex;

/// <param name="IsForce">The player cannot go on without it.</param>
/// <param name="IsAppStoreVersion">The program has to come from a store.</param>
/// <param name="ContinueUpdate">Takes the decision, at any later time.</param>
public readonly record struct NewVersionArgs(string? Version, ulong Size, bool IsForce, bool IsAppStoreVersion, bool IsAppUpdate, string? Message, Action<bool> ContinueUpdate);
