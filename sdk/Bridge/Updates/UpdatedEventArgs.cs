/*
 * Tells listeners of IHotUpdate.OnUpdated whether it succeeded.
 */
namespace Halvor.Plugins.HotUpdate;

public readonly record struct UpdatedEventArgs(bool IsSuccess);
