namespace VeltEngine;

/// <summary>Draws the mesh of the <see cref="MeshFilter"/> beside it.</summary>
public sealed class MeshRenderer : Renderer
{
    MeshFilter? filter;

    internal override bool SharesVertices => true;

    internal override Mesh? Mesh => (filter ? filter : filter = GetComponent<MeshFilter>())?.SharedMesh is { } mesh && mesh ? mesh : null;
}
