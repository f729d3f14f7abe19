using VeltEngine;

namespace HalvorEditor;

/// <summary>Marks what shows ways while a scene is open.</summary>
public sealed class HyltNavDebugCom : VeltBehaviour, IDisposable
{
    /// <summary>For whoever hears of scenes: what was shown goes with them.</summary>
    public void OnSceneUnloaded(Scene scene) => Destroy(Scenode);

    public void Dispose() { }
}
