namespace Halvor.Plugins;

/// <summary>Serves capabilities of a publisher's platform. It is made with its parameterless constructor.</summary>
public interface IPlugin
{
    string[] Capabilities { get; }
}
