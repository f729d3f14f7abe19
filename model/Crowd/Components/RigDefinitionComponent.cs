using VeltEngine.Entities;

namespace Orvex.ZGame;

public struct RigDefinitionComponent : IComponent, IEnableable
{
    public VersionedExternalBlobPtr<RigDefinitionBlob> rigBlob;

    /// <summary>Clips take the body along.</summary>
    public bool applyRootMotion;
}
