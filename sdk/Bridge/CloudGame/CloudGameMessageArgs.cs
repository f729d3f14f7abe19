/*
 * Carries the text of one message to handlers of ICloudGame's event.
 */
namespace Halvor.Plugins.CloudGame;

public sealed class CloudGameMessageArgs(string msg) : System.EventArgs
{
    public string Message => msg;
}
