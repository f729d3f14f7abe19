namespace VeltEngine.Platform;

/// <summary>An object of the client that the platform calls back, by the names of its methods.</summary>
public abstract class PlatformProxy(string interfaceName)
{
    public string InterfaceName => interfaceName;
}
