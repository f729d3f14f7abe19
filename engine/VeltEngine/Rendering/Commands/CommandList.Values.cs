/*
 * Records changes to global shader values and keywords, which reach Shader only when the list
 * runs. Single numbers, vectors and colours become a GlobalVector, which carries its value itself.
 * Arrays and matrices vary in length, so they are cast to floats, copied into the float array that
 * the whole list shares, and recorded as a GlobalFloats with the range they got there.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed partial class CommandList
{
    /// <summary>
    /// A single number travels in X, with the other three components 0.
    /// </summary>
    public void SetGlobalFloat(int id, float v) => Record(new GlobalVector(id, new Vector4(v, 0, 0, 0)));
    public void SetGlobalInt(int id, int v) => Record(new GlobalVector(id, new Vector4(v, 0, 0, 0)));
    public void SetGlobalVector(int id, Vector4 v) => Record(new GlobalVector(id, v));
    public void SetGlobalColor(int id, Color v) => Record(new GlobalVector(id, v));
    /// <summary>
    /// The span covers the parameter itself, which lives only during this call; that is enough
    /// because Copy takes the floats before returning.
    /// </summary>
    public void SetGlobalMatrix(int id, Matrix4x4 v) => SetGlobalMatrices(id, new ReadOnlySpan<Matrix4x4>(in v));
    public void SetGlobalTexture(int id, RenderTargetId t) => Record(new GlobalTexture(id, t));
    public void SetGlobalBuffer(int id, ComputeBuffer b) => Record(new GlobalBuffer(id, b));
    public void SetGlobalFloats(int id, ReadOnlySpan<float> v) => Record(new GlobalFloats(id, Copy(v)));
    /// <summary>
    /// Three vectors are recorded as 12 floats; the number of vectors is not kept.
    /// </summary>
    public void SetGlobalVectors(int id, ReadOnlySpan<Vector4> v) => SetGlobalFloats(id, MemoryMarshal.Cast<Vector4, float>(v));
    public void SetGlobalMatrices(int id, ReadOnlySpan<Matrix4x4> v) => SetGlobalFloats(id, MemoryMarshal.Cast<Matrix4x4, float>(v));
    public void SetKeyword(string k, bool on) => Record(new GlobalKeyword(k, on));

    readonly record struct GlobalVector(int Id, Vector4 Value) : ICommand
    {
        public void Run(CommandList list) => Shader.SetGlobalVector(Id, Value);
        public override string ToString() => $"{PropertyNames.Of(Id)} = {Text(Value)}";
    }

    /// <summary>
    /// Holds a range instead of an array or span because the list's float array is replaced when it
    /// grows. The range is good until the list is cleared.
    /// </summary>
    readonly record struct GlobalFloats(int Id, Range Range) : ICommand
    {
        public void Run(CommandList list) => Shader.SetGlobalFloats(Id, list.Floats(Range));
        /// <summary>
        /// Copy makes both ends count from the start of the array, so their difference is the
        /// length.
        /// </summary>
        public override string ToString() => $"{PropertyNames.Of(Id)} = {Range.End.Value - Range.Start.Value} floats";
    }

    readonly record struct GlobalTexture(int Id, RenderTargetId Texture) : ICommand
    {
        /// <summary>
        /// Looked up at the run, so the id can stand for a temporary that an earlier command of the
        /// same list takes.
        /// </summary>
        public void Run(CommandList list) => Shader.SetGlobalTexture(Id, RenderTargets.TextureOf(Texture));
        public override string ToString() => $"{PropertyNames.Of(Id)} = {Texture}";
    }

    readonly record struct GlobalBuffer(int Id, ComputeBuffer Buffer) : ICommand
    {
        public void Run(CommandList list) => Shader.SetGlobalBuffer(Id, Buffer);
        public override string ToString() => $"{PropertyNames.Of(Id)} = buffer of {Buffer.Count} x {Buffer.Stride}";
    }

    readonly record struct GlobalKeyword(string Keyword, bool On) : ICommand
    {
        public void Run(CommandList list)
        {
            if (On)
                Shader.EnableKeyword(Keyword);
            else
                Shader.DisableKeyword(Keyword);
        }

        public override string ToString() => $"keyword {Keyword} {(On ? "on" : "off")}";
    }
}
