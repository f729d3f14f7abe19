/*
 * Lets a plugin tell the install channel, which may be null.
 */
namespace Halvor.Plugins.Halcyra;

/// <summary>Capability "HALCYRA_CHANNEL".</summary>
public interface IChannel
{
    string? InstallChannel { get; }
}
