/*
 * Builds the standard cylinder as a convex mesh from 48 rim points, a prism of 24 sides.
 */
namespace ZPhysx.Velt;

sealed class StandardCylinderCreator : IMeshCreator<ConvexMesh>
{
    const int CylinderSides = 24;

    public ConvexMesh? CreateMesh()
    {
        var points = new Vector3[CylinderSides * 2];
        for (var i = 0; i < points.Length; i++)
        {
            // Points come in pairs, bottom then top: i = 2 and i = 3 both give step 1, 15 degrees,
            // at minus and plus half the height.
            var (sin, cos) = MathF.SinCos(i / 2 * (2 * MathF.PI / CylinderSides));
            points[i] = new(cos * MeshColliderExt.StandardCylinderRadius, (i % 2 - 0.5f) * MeshColliderExt.StandardCylinderHeight, sin * MeshColliderExt.StandardCylinderRadius);
        }
        return ConvexMesh.Create(0, points, false);
    }
}
