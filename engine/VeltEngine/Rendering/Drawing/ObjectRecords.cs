using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>What shaders know of a drawn object: vertex attributes that change with each instance.</summary>
[StructLayout(LayoutKind.Sequential, Size = 112)]
internal struct ObjectRecord
{
    public const int Rows = 6;

    public SkinMatrix World, Previous;
    public uint Layers;
    public Color32 Color;

    public void Set(in Matrix4x4 world, uint layers)
    {
        World = Previous = new(world);
        Layers = layers;
    }

    public void Set(Renderer renderer, in Matrix4x4 world)
    {
        var layers = renderer.RenderingLayerMask;
        Set(world, layers);
        if ((layers & Renderer.MotionVectorLayer) != 0)
            Previous = new(renderer.PreviousWorldMatrix);
    }
}

/// <summary>A ring of records in memory that the device reads. A quarter is written again only when the device has done with it.</summary>
internal static unsafe class ObjectRecords
{
    const int Quarter = 8192, Capacity = Quarter * 4;

    static readonly DeviceFence[] fences = new DeviceFence[4];
    static ObjectRecord* records;
    static uint buffer;
    static int next;

    /// <summary>So many records fit side by side.</summary>
    public const int MostAtOnce = 1024;

    public static uint Add(in Matrix4x4 world)
    {
        Reserve(1, out var first)[0].Set(world, 1);
        return first;
    }

    public static uint Add(Renderer renderer, in Matrix4x4 world)
    {
        Reserve(1, out var first)[0].Set(renderer, world);
        return first;
    }

    /// <summary>Records side by side, for the caller to fill before the next draw.</summary>
    public static Span<ObjectRecord> Reserve(int count, out uint first)
    {
        if (records == null)
            Start();
        // A row that would cross into the next quarter starts there.
        if (next % Quarter + count > Quarter)
            next = (next / Quarter + 1) * Quarter % Capacity;
        if (next % Quarter == 0)
            EnterQuarter(next / Quarter);
        var slot = next;
        next += count;
        if (next % Quarter == 0)
            next %= Capacity;
        first = (uint)slot;
        return new Span<ObjectRecord>(records + slot, count);
    }

    /// <summary>A vertex array reads the records from now on: each instance of a draw the next one, from the base instance on.</summary>
    public static void Arrange(uint array)
    {
        if (records == null)
            Start();
        var gl = GraphicsDevice.Gl;
        for (var row = 0u; row < ObjectRecord.Rows; row++)
        {
            gl.VertexArrayAttribFormat(array, VertexAttribute.ObjectRows + row, 4, VertexAttribType.Float, false, row * (uint)sizeof(Vector4));
            Enable(VertexAttribute.ObjectRows + row);
        }
        gl.VertexArrayAttribIFormat(array, VertexAttribute.ObjectSlot, 2, VertexAttribIType.UnsignedInt, (uint)(ObjectRecord.Rows * sizeof(Vector4)));
        Enable(VertexAttribute.ObjectSlot);
        gl.VertexArrayBindingDivisor(array, VertexAttribute.ObjectSlot, 1);
        Follow(array);

        void Enable(uint attribute)
        {
            gl.VertexArrayAttribBinding(array, attribute, VertexAttribute.ObjectSlot);
            gl.EnableVertexArrayAttrib(array, attribute);
        }
    }

    /// <summary>Again after <see cref="Hold"/>.</summary>
    public static void Follow(uint array) => GraphicsDevice.Gl.VertexArrayVertexBuffer(array, VertexAttribute.ObjectSlot, buffer, 0, (uint)sizeof(ObjectRecord));

    /// <summary>All instances share one record.</summary>
    public static void Hold(uint array, uint record) => GraphicsDevice.Gl.VertexArrayVertexBuffer(array, VertexAttribute.ObjectSlot, buffer, (nint)record * sizeof(ObjectRecord), 0);

    static void EnterQuarter(int quarter)
    {
        fences[(quarter + 3) % 4].Set();
        fences[quarter].Wait();
    }

    static void Start()
    {
        const MapBufferAccessMask access = MapBufferAccessMask.WriteBit | MapBufferAccessMask.PersistentBit | MapBufferAccessMask.CoherentBit;
        var gl = GraphicsDevice.Gl;
        var bytes = (nuint)(Capacity * sizeof(ObjectRecord));
        gl.CreateBuffers(1, out buffer);
        gl.NamedBufferStorage(buffer, bytes, null, (BufferStorageMask)access);
        records = (ObjectRecord*)gl.MapNamedBufferRange(buffer, 0, bytes, access);
    }
}
