/*
 * The OpenGL side of a canvas's picture. Upload, the last step of a rebuild, makes the vertex
 * array and buffers on first use and fills them; Draw then issues one indexed draw for each batch
 * from them. A vertexArray of 0 means that nothing has been made, which Upload and Dispose rely
 * on.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine.UI;

internal sealed unsafe partial class CanvasBatches
{
    static readonly int mainTextureId = Shader.PropertyId("_MainTex"), alphaTextureId = Shader.PropertyId("_AlphaTex"), clipId = Shader.PropertyId("velt_ClipRect");
    /// <summary>
    /// Shared by all canvases and refilled for each draw.
    /// </summary>
    static readonly MaterialPropertyBlock values = new();

    uint vertexArray, vertexBuffer, indexBuffer;

    /// <summary>Draws everything into the current target.</summary>
    public void Draw(in Matrix4x4 world)
    {
        if (!GraphicsDevice.HasGl)
            return;
        // A span over the list itself, so batches must not be added or removed during the loop.
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(batches))
        {
            // Without this, a batch that has no texture would keep that of the one before.
            values.Clear();
            if (batch.Texture is not null)
                values.SetTexture(mainTextureId, batch.Texture);
            if (batch.AlphaTexture is not null)
                values.SetTexture(alphaTextureId, batch.AlphaTexture);
            // Clip 0 is the rectangle that cuts nothing, so each batch has a valid one.
            values.SetVector(clipId, clips[batch.Clip]);
            Drawing.DrawIndexed(vertexArray, batch.FirstIndex, batch.Indices, batch.Material, 0, values, world);
        }
    }

    public void Dispose()
    {
        if (vertexArray == 0)
            return;
        GraphicsDevice.Gl.DeleteVertexArray(vertexArray);
        GraphicsDevice.Gl.DeleteBuffer(vertexBuffer);
        GraphicsDevice.Gl.DeleteBuffer(indexBuffer);
        // Makes a second call harmless and lets a later Upload start afresh.
        vertexArray = 0;
    }

    void Upload()
    {
        // With no indices there are no batches either, so Draw never reads what the buffers still
        // hold.
        if (!GraphicsDevice.HasGl || indices.Count == 0)
            return;
        if (vertexArray == 0)
            Make();
        Fill(vertexBuffer, MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(vertices)));
        Fill(indexBuffer, MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(indices)));
    }

    static void Fill(uint buffer, ReadOnlySpan<byte> bytes)
    {
        // Allocates new storage of the right size each time, as the picture may have grown or
        // shrunk; the bytes follow in the next step.
        GraphicsDevice.Gl.NamedBufferData(buffer, (nuint)bytes.Length, null, GLEnum.StreamDraw);
        DeviceMemory.Write(buffer, 0, bytes);
    }

    void Make()
    {
        var gl = GraphicsDevice.Gl;
        gl.CreateVertexArrays(1, out vertexArray);
        gl.CreateBuffers(1, out vertexBuffer);
        gl.CreateBuffers(1, out indexBuffer);
        gl.VertexArrayElementBuffer(vertexArray, indexBuffer);
        ObjectRecords.Arrange(vertexArray);
        // All attributes read from this one buffer through binding 0, one UIVertex after another.
        gl.VertexArrayVertexBuffer(vertexArray, 0, vertexBuffer, 0, (uint)sizeof(UIVertex));
        Attribute(VertexAttribute.Position, 3, nameof(UIVertex.Position));
        Attribute(VertexAttribute.Normal, 3, nameof(UIVertex.Normal));
        Attribute(VertexAttribute.Tangent, 4, nameof(UIVertex.Tangent));
        // Bytes are normalised, so 255 reaches the shader as 1.
        Attribute(VertexAttribute.Color, 4, nameof(UIVertex.Color), VertexAttribType.UnsignedByte);
        Attribute(VertexAttribute.Uv0, 4, nameof(UIVertex.Uv0));
        Attribute(VertexAttribute.Uv0 + 1, 4, nameof(UIVertex.Uv1));
        Attribute(VertexAttribute.Uv0 + 2, 4, nameof(UIVertex.Uv2));
        Attribute(VertexAttribute.Uv0 + 3, 4, nameof(UIVertex.Uv3));

        void Attribute(uint place, int width, string field, VertexAttribType type = VertexAttribType.Float)
        {
            gl.EnableVertexArrayAttrib(vertexArray, place);
            // The offset comes from the marshalled layout, so UIVertex must lie in memory in just
            // that way. Reordering its fields is fine, but a renamed one must keep its nameof.
            gl.VertexArrayAttribFormat(vertexArray, place, width, type, type == VertexAttribType.UnsignedByte, (uint)Marshal.OffsetOf<UIVertex>(field));
            gl.VertexArrayAttribBinding(vertexArray, place, 0);
        }
    }
}
