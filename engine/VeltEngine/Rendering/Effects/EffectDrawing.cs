/*
 * Draws quads whose corners were already written to the shared vertex memory. Draw creates one
 * vertex array at its first use, points it at the current buffer and splits the quads into batches
 * that 16-bit indices can address. Start fills an index buffer for the largest batch, which all
 * batches reuse by starting from a different corner.
 */
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Draws quads out of the <see cref="VertexMemory"/>.</summary>
static unsafe class EffectDrawing
{
    /// <summary>As many as 16-bit indices reach.</summary>
    const int MostAtOnce = ushort.MaxValue / 4;

    static uint vertexArray;

    /// <summary>
    /// The offset in memory must be a whole multiple of the vertex size, as VertexMemory.Take with
    /// a count and a size returns it; first and count are in quads.
    /// </summary>
    public static void Draw(nint memory, int first, int count, Material material, int pass, MaterialPropertyBlock? values)
    {
        if (count == 0)
            return;
        if (vertexArray == 0)
            Start();
        // Set at every draw, because the handle changes when the vertex memory grows.
        GraphicsDevice.Gl.VertexArrayVertexBuffer(vertexArray, 0, VertexMemory.Handle, 0, (uint)sizeof(EffectVertex));
        var corner = (int)(memory / sizeof(EffectVertex));
        // A batch holds at most 65535 / 4 = 16383 quads, so 40000 are drawn as 16383, 16383 and
        // 7234.
        for (var end = first + count; first < end; first += MostAtOnce)
            Drawing.DrawQuads(vertexArray, corner + first * 4, Math.Min(end - first, MostAtOnce), material, pass, values);
    }

    static void Start()
    {
        var gl = GraphicsDevice.Gl;
        gl.CreateVertexArrays(1, out vertexArray);
        ObjectRecords.Arrange(vertexArray);
        Attribute(VertexAttribute.Position, 3, VertexAttribType.Float, nameof(EffectVertex.Position));
        Attribute(VertexAttribute.Color, 4, VertexAttribType.UnsignedByte, nameof(EffectVertex.Color));
        Attribute(VertexAttribute.Uv0, 2, VertexAttribType.Float, nameof(EffectVertex.Uv));

        var indices = new ushort[MostAtOnce * 6];
        for (var i = 0; i < indices.Length; i += 6)
        {
            // Two triangles share the diagonal from the first corner to the third: quad 1 gets 4,
            // 5, 6 and 4, 6, 7. Corners must therefore be written in order around the quad.
            var corner = i / 6 * 4;
            (indices[i], indices[i + 1], indices[i + 2]) = ((ushort)corner, (ushort)(corner + 1), (ushort)(corner + 2));
            (indices[i + 3], indices[i + 4], indices[i + 5]) = ((ushort)corner, (ushort)(corner + 2), (ushort)(corner + 3));
        }
        gl.CreateBuffers(1, out uint buffer);
        fixed (ushort* data = indices)
            gl.NamedBufferStorage(buffer, (nuint)(indices.Length * sizeof(ushort)), data, default(BufferStorageMask));
        gl.VertexArrayElementBuffer(vertexArray, buffer);
    }

    static void Attribute(uint place, int width, VertexAttribType type, string field)
    {
        var gl = GraphicsDevice.Gl;
        gl.EnableVertexArrayAttrib(vertexArray, place);
        // Bytes are normalized, so a colour of 255 reaches the shader as 1; floats pass unchanged.
        gl.VertexArrayAttribFormat(vertexArray, place, width, type, type == VertexAttribType.UnsignedByte, (uint)System.Runtime.InteropServices.Marshal.OffsetOf<EffectVertex>(field));
        gl.VertexArrayAttribBinding(vertexArray, place, 0);
    }
}
