using VeltEngine;

namespace HalvorEditor;

/// <summary>Marks what hides others.</summary>
public sealed class RMSpyOccluder : VeltBehaviour
{
    public int occLayer;
}
