namespace VeltEngine;

/// <summary>How particles lie.</summary>
public enum ParticleAlignment
{
    /// <summary>They face the camera.</summary>
    View = 0,
    /// <summary>They lie in the plane of their object's right and up.</summary>
    Local = 1,
    /// <summary>They face the camera and are drawn out along their way.</summary>
    Stretched = 2,
}
