using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Tells the shader of gray pictures how gray one is.</summary>
static class GrayVertices
{
    public static void Write(UIMesh mesh, float gray)
    {
        for (var i = 0; i < mesh.Count; i++)
        {
            mesh.Get(i, out var vertex);
            vertex.Uv1.Y = gray;
            mesh.Set(i, vertex);
        }
    }
}
