namespace VeltEngine;

/// <summary>Places of the vertex streams, the same in every shader.</summary>
internal static class VertexAttribute
{
    public const uint Position = 0, Normal = 1, Tangent = 2, Color = 3, Uv0 = 4, BoneWeights = 8, Bones = 9, ObjectSlot = 15;

    /// <summary>Where an object is, and where it was, takes six. Those in a crowd have bones there.</summary>
    public const uint ObjectRows = 8;
}
