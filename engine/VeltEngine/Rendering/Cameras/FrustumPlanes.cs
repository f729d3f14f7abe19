namespace VeltEngine;

/// <summary>Left, right, bottom, top, near, far; a point inside is on the positive side of all.</summary>
public static class FrustumPlanes
{
    public static void Of(Camera c, Plane[] six) => Of(c.Projection * c.WorldToCamera, six);

    public static void Of(Matrix4x4 viewProjection, Plane[] six)
    {
        var w = viewProjection.GetRow(3);
        for (var i = 0; i < 6; i++)
        {
            var row = viewProjection.GetRow(i / 2);
            var plane = i % 2 == 0 ? w + row : w - row;
            var length = ((Vector3)plane).Length;
            six[i] = new Plane((Vector3)plane / length, plane.W / length);
        }
    }
}
