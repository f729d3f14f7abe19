/*
 * Records compute work for later: the public methods pack their arguments into small record
 * structs and pass them to Record, and the Run of each struct makes the real call on the shader,
 * the buffer or Readback. Arrays and raw data are copied into the list's own storage while
 * recording, and the command keeps just a Range into it, so Run needs the list to get them back
 * through Floats. Commands that set values must be recorded before the dispatch that uses them.
 * ToString describes a command in one line.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed partial class CommandList
{
    public void SetComputeFloat(ComputeShader s, int id, float v) => Record(new ComputeVector(s, id, new Vector4(v, 0, 0, 0)));
    /// <summary>
    /// Travels as the x of a float vector, like SetComputeFloat, so whole numbers are exact up to
    /// 16777216 (2^24).
    /// </summary>
    public void SetComputeInt(ComputeShader s, int id, int v) => Record(new ComputeVector(s, id, new Vector4(v, 0, 0, 0)));

    public void SetComputeInts(ComputeShader s, int id, params ReadOnlySpan<int> v)
    {
        // At least four places, so that floats[0] to floats[3] can be read below even when v is
        // shorter or empty.
        Span<float> floats = stackalloc float[Math.Max(v.Length, 4)];
        for (var i = 0; i < v.Length; i++)
            floats[i] = v[i];
        // Up to four values fit into one vector and need no room in the list: 3 values become a
        // vector, 6 become a range of 6 floats.
        if (v.Length <= 4)
            SetComputeVector(s, id, new Vector4(floats[0], floats[1], floats[2], floats[3]));
        else
            Record(new ComputeFloats(s, id, Copy((ReadOnlySpan<float>)floats)));
    }

    public void SetComputeVector(ComputeShader s, int id, Vector4 v) => Record(new ComputeVector(s, id, v));
    /// <summary>
    /// Flattened to four floats for each vector, so 3 vectors take 12. They are copied now, and the
    /// caller may reuse the span at once.
    /// </summary>
    public void SetComputeVectors(ComputeShader s, int id, ReadOnlySpan<Vector4> v) => Record(new ComputeFloats(s, id, Copy(MemoryMarshal.Cast<Vector4, float>(v))));
    /// <summary>
    /// Views the matrix as a span of one and then as its floats in memory order, which avoids
    /// taking it apart by hand.
    /// </summary>
    public void SetComputeMatrix(ComputeShader s, int id, Matrix4x4 v) =>
        Record(new ComputeFloats(s, id, Copy(MemoryMarshal.Cast<Matrix4x4, float>(new ReadOnlySpan<Matrix4x4>(in v)))));

    /// <summary>The level counts for textures that the kernel writes; samplers reach all levels.</summary>
    public void SetComputeTexture(ComputeShader s, int kernel, int id, RenderTargetId t, int mip = 0, TexturePart part = TexturePart.Default) =>
        Record(new ComputeTexture(s, kernel, id, t, Math.Max(mip, t.Mip), part));

    public void SetComputeBuffer(ComputeShader s, int kernel, int id, ComputeBuffer b) => Record(new ComputeMemory(s, kernel, id, b));

    /// <summary>A buffer that all kernels read as a block of uniforms.</summary>
    public void SetComputeConstants(ComputeShader s, int id, ComputeBuffer b) => Record(new ComputeMemory(s, -1, id, b));

    public void SetKeyword(ComputeShader s, LocalKeyword k, bool on) => Record(new ComputeKeyword(s, k, on));
    /// <summary>
    /// Nothing runs yet: the kernel starts when the list does, with what the shader holds at that
    /// moment.
    /// </summary>
    public void Dispatch(ComputeShader s, int kernel, int x, int y, int z) => Record(new RunKernel(s, kernel, x, y, z));

    public void SetBufferData<T>(ComputeBuffer b, ReadOnlySpan<T> d, int start = 0) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(d);
        // The storage is made of floats, so the true byte length is kept beside the range: 6 bytes
        // need two floats, which are 8 bytes, and Run cuts them back to 6.
        Record(new FillBuffer(b, CopyBytes(bytes), bytes.Length, start));
    }

    public void SetCounter(ComputeBuffer b, uint v) => Record(new FillCounter(b, v));

    /// <summary>Writes how many elements an append buffer got into another buffer.</summary>
    public void CopyCounter(ComputeBuffer append, ComputeBuffer target, int byteOffset) => Record(new MoveCounter(append, target, byteOffset));

    /// <summary>
    /// The request is made when the list runs, not here, so it comes after the commands recorded
    /// before it.
    /// </summary>
    public void RequestReadback(ComputeBuffer b, Action<ReadbackRequest> done) => Record(new ReadBuffer(b, done));

    readonly record struct ComputeVector(ComputeShader Shader, int Id, Vector4 Value) : ICommand
    {
        public void Run(CommandList list) => Shader.SetVector(Id, Value);
        public override string ToString() => $"{Shader.Name}.{PropertyNames.Of(Id)} = {Text(Value)}";
    }

    readonly record struct ComputeFloats(ComputeShader Shader, int Id, Range Range) : ICommand
    {
        public void Run(CommandList list) => Shader.SetFloats(Id, list.Floats(Range));
        /// <summary>
        /// Both ends of the range count from its start, so their difference is the number of
        /// floats: 8..20 gives 12.
        /// </summary>
        public override string ToString() => $"{Shader.Name}.{PropertyNames.Of(Id)} = {Range.End.Value - Range.Start.Value} floats";
    }

    readonly record struct ComputeTexture(ComputeShader Shader, int Kernel, int Id, RenderTargetId Texture, int Mip, TexturePart Part) : ICommand
    {
        /// <summary>
        /// The target id is resolved to a texture only now. Mip is already the larger of the level
        /// asked for and the level in the id, while the slice comes from the id alone.
        /// </summary>
        public void Run(CommandList list) => Shader.ValuesOf(Kernel).SetTexture(Id, RenderTargets.TextureOf(Texture), Mip, Texture.Slice, Part);
        public override string ToString() => $"{Shader.Name}.{Shader.NameOf(Kernel)}.{PropertyNames.Of(Id)} = {Texture} level {Mip}";
    }

    readonly record struct ComputeMemory(ComputeShader Shader, int Kernel, int Id, ComputeBuffer Buffer) : ICommand
    {
        public void Run(CommandList list)
        {
            // A negative kernel is the mark of SetComputeConstants: the buffer is set on the
            // shader itself, not among the values of one kernel.
            if (Kernel < 0)
                Shader.SetBuffer(Id, Buffer);
            else
                Shader.ValuesOf(Kernel).SetBuffer(Id, Buffer);
        }

        public override string ToString() => $"{Shader.Name}.{PropertyNames.Of(Id)} = buffer of {Buffer.Count} x {Buffer.Stride}";
    }

    readonly record struct ComputeKeyword(ComputeShader Shader, LocalKeyword Keyword, bool On) : ICommand
    {
        public void Run(CommandList list) => Shader.SetKeyword(Keyword, On);
        public override string ToString() => $"{Shader.Name} keyword {Keyword.Name} {(On ? "on" : "off")}";
    }

    readonly record struct RunKernel(ComputeShader Shader, int Kernel, int X, int Y, int Z) : ICommand
    {
        public void Run(CommandList list) => Shader.Dispatch(Kernel, X, Y, Z);
        public override string ToString() => $"dispatch {Shader.Name}.{Shader.NameOf(Kernel)} {X} {Y} {Z}";
    }

    readonly record struct FillBuffer(ComputeBuffer Buffer, Range Range, int Bytes, int Start) : ICommand
    {
        /// <summary>
        /// Without the cut to Bytes, the filler of the last float would be written into the buffer
        /// as well. Start is passed on as the caller gave it.
        /// </summary>
        public void Run(CommandList list) => Buffer.SetData(MemoryMarshal.AsBytes(list.Floats(Range))[..Bytes], Start);
        public override string ToString() => $"fill buffer of {Buffer.Count} x {Buffer.Stride} with {Bytes} bytes from {Start}";
    }

    readonly record struct FillCounter(ComputeBuffer Buffer, uint Value) : ICommand
    {
        public void Run(CommandList list) => Buffer.SetCounter(Value);
        public override string ToString() => $"counter = {Value}";
    }

    readonly record struct MoveCounter(ComputeBuffer From, ComputeBuffer To, int Offset) : ICommand
    {
        /// <summary>
        /// The receiving buffer does the copy, so the two change places compared with the order in
        /// CopyCounter.
        /// </summary>
        public void Run(CommandList list) => To.TakeCounter(From, Offset);
        public override string ToString() => $"copy counter to byte {Offset}";
    }

    readonly record struct ReadBuffer(ComputeBuffer Buffer, Action<ReadbackRequest> Done) : ICommand
    {
        public void Run(CommandList list) => Readback.Request(Buffer, Done);
        public override string ToString() => $"read buffer of {Buffer.Count} x {Buffer.Stride}";
    }
}
