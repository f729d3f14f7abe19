using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>What moves a part of the mesh.</summary>
/// <param name="Depth">0 for the body's own bones, 1 for those of what it hangs on, and so on; below 0 for nothing</param>
public record struct SkinBoneComponent(int Depth, int Bone) : IBufferElement;
