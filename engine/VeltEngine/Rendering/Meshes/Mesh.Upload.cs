using Silk.NET.OpenGL;

namespace VeltEngine;

public sealed partial class Mesh
{
    /// <summary>
    /// Bytes from one stream to the next that keep drivers from reading both as one: they would then compile shaders anew for each number
    /// of vertices.
    /// </summary>
    const nint Apart = 2048;

    uint vertexArray, vertexBuffer, indexBuffer;
    bool isStale, isDynamic;

    /// <summary>The mesh is rewritten often.</summary>
    public void MarkDynamic() => isDynamic = true;

    public void Upload(bool dropCpuCopy)
    {
        if (GraphicsDevice.HasGl)
            Send();
        if (!dropCpuCopy)
            return;
        Readable = false;
        if (IsSkinned)
        {
            // Bones move vertices from where they are at rest, and a pose can become a mesh of its own.
            DropStreams(VertexAttribute.Color);
            return;
        }
        DropStreams(0);
        DropIndices();
    }

    /// <summary>GL's vertex array with everything that was written so far.</summary>
    internal uint VertexArray
    {
        get
        {
            if (isStale && Readable)
                Send();
            return vertexArray;
        }
    }

    /// <summary>Changes whenever GL gets other vertices.</summary>
    internal int Version
    {
        get
        {
            _ = VertexArray;
            return field;
        }
        private set;
    }

    void ReleaseGraphics()
    {
        if (vertexArray == 0)
            return;
        var gl = GraphicsDevice.Gl;
        gl.DeleteVertexArray(vertexArray);
        if (skinnedArray != 0)
            gl.DeleteVertexArray(skinnedArray);
        gl.DeleteBuffer(vertexBuffer);
        gl.DeleteBuffer(indexBuffer);
        if (bendingArray != 0)
        {
            gl.DeleteVertexArray(bendingArray);
            gl.DeleteBuffer(weightBuffer);
        }
        vertexArray = skinnedArray = bendingArray = weightBuffer = 0;
    }

    unsafe void Send()
    {
        isStale = areWeightsSent = false;
        Version++;
        var gl = GraphicsDevice.Gl;
        if (vertexArray == 0)
        {
            gl.CreateVertexArrays(1, out vertexArray);
            gl.CreateBuffers(1, out vertexBuffer);
            gl.CreateBuffers(1, out indexBuffer);
            gl.VertexArrayElementBuffer(vertexArray, indexBuffer);
            ObjectRecords.Arrange(vertexArray);
        }
        var usage = isDynamic ? GLEnum.StreamDraw : GLEnum.StaticDraw;

        // Streams stand one after another in the buffer, each as it is in memory.
        nint size = 0;
        foreach (var stream in streams)
            size += Room((stream?.Count * stream?.Width ?? 0) * sizeof(float));
        gl.NamedBufferData(vertexBuffer, (nuint)size, null, usage);
        nint offset = 0;
        for (var i = 0; i < streams.Length; i++)
        {
            sent[i] = default;
            if (streams[i] is not { Count: > 0 } stream)
                continue;
            var bytes = stream.Count * stream.Width * sizeof(float);
            fixed (float* data = stream.Floats)
                gl.NamedBufferSubData(vertexBuffer, offset, (nuint)bytes, data);
            (sent[i], offset) = ((stream.Width, offset), offset + Room(bytes));
        }
        Arrange(vertexArray);
        if (IsSkinned)
            ArrangeSkinned();

        gl.NamedBufferData(indexBuffer, (nuint)(subMeshes.Sum(sub => sub.Count) * sizeof(int)), null, usage);
        offset = 0;
        foreach (var sub in subMeshes)
        {
            fixed (int* data = sub.Indices)
                if (sub.Count > 0)
                    gl.NamedBufferSubData(indexBuffer, offset, (nuint)(sub.Count * sizeof(int)), data);
            offset += sub.Count * sizeof(int);
        }
    }

    static nint Room(nint bytes) => (bytes + Apart - 1) / Apart * Apart;

    void Arrange(uint array)
    {
        var gl = GraphicsDevice.Gl;
        for (var i = 0u; i < streams.Length; i++)
        {
            var (width, offset) = sent[i];
            if (width == 0)
            {
                gl.DisableVertexArrayAttrib(array, i);
                continue;
            }
            gl.VertexArrayVertexBuffer(array, i, vertexBuffer, offset, (uint)(width * sizeof(float)));
            gl.VertexArrayAttribFormat(array, i, width, VertexAttribType.Float, false, 0);
            gl.VertexArrayAttribBinding(array, i, i);
            gl.EnableVertexArrayAttrib(array, i);
        }
    }
}
