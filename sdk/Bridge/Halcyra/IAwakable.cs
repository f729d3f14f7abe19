namespace Halvor.Plugins;

/// <summary>Learns by which link another program started this one. Capability "HALCYRA_WAKEUP".</summary>
public interface IAwakable<T>
{
    T? LastWakeUpdateData { get; set; }
    event EventHandler<T>? OnWakeUp;
}
