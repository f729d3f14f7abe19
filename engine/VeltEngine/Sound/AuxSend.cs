namespace Sonvex;

/// <summary>How much of an object's sounds also goes to another bus.</summary>
public struct AuxSend
{
    public uint Bus;
    public float Level;
}
