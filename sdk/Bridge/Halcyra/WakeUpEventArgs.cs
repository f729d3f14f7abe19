/*
 * Carries the data of a wake-up; Extra is null unless overridden.
 */
namespace Halvor.Plugins.Halcyra;

public class WakeUpEventArgs : System.EventArgs
{
    /// <summary>What the link carried.</summary>
    public virtual string? Extra => null;

    public bool ShouldSwitchAccount { get; set; }
}
