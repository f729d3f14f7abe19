using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>
/// Calculations on the graphics device, its kernels, numbered in the order of the file. What is set on it stays for later
/// frames; a command list changes the same values when it runs.
/// </summary>
public sealed class ComputeShader : VeltObject, IShaderValues
{
    static readonly MaterialPropertyBlock none = new();

    readonly ShaderSource source;
    readonly ComputeKernel[] kernels;
    readonly KeywordSet keywords = new();
    readonly MaterialPropertyBlock values = new();

    internal ComputeShader(ShaderSource source)
    {
        if (source.Kernels.Count == 0)
            throw new FormatException($"{source.File}: the compute shader has no kernel.");
        Name = source.Name;
        this.source = source;
        kernels = [.. source.Kernels.Select(kernel => new ComputeKernel(source, kernel))];
    }

    internal ShaderSource Source => source;
    internal ComputeKernel[] Kernels => kernels;

    /// <summary>-1 when there is none.</summary>
    public int FindKernel(string name) => Array.FindIndex(kernels, kernel => kernel.Name == name);

    public LocalKeyword Keyword(string name) => new(name);
    public void SetKeyword(LocalKeyword k, bool on) => keywords.Set(k.Name, on);

    public void SetFloat(int id, float v) => values.SetFloat(id, v);
    public void SetInt(int id, int v) => values.SetInt(id, v);
    public void SetVector(int id, Vector4 v) => values.SetVector(id, v);
    public void SetColor(int id, Color v) => values.SetColor(id, v);
    public void SetMatrix(int id, Matrix4x4 v) => values.SetMatrix(id, v);
    public void SetTexture(int id, Texture? t) => values.SetTexture(id, t);
    public void SetBuffer(int id, ComputeBuffer? b) => values.SetBuffer(id, b);
    public void SetFloats(int id, ReadOnlySpan<float> v) => values.SetFloats(id, v);
    public void SetVectors(int id, ReadOnlySpan<Vector4> v) => values.SetVectors(id, v);
    public void SetMatrices(int id, ReadOnlySpan<Matrix4x4> v) => values.SetMatrices(id, v);
    public float GetFloat(int id) => values.GetFloat(id);
    public int GetInt(int id) => values.GetInt(id);
    public Vector4 GetVector(int id) => values.GetVector(id);
    public Color GetColor(int id) => values.GetColor(id);
    public Matrix4x4 GetMatrix(int id) => values.GetMatrix(id);
    public Texture? GetTexture(int id) => values.GetTexture(id);

    /// <summary>Values that one kernel finds before those of the shader.</summary>
    internal MaterialPropertyBlock ValuesOf(int kernel) => kernels[kernel].Values;
    internal string NameOf(int kernel) => (uint)kernel < (uint)kernels.Length ? kernels[kernel].Name : $"#{kernel}";

    /// <summary>Runs so many groups of a kernel. Whatever is drawn, read or calculated next sees what they wrote.</summary>
    internal void Dispatch(int kernel, int x, int y, int z)
    {
        if (x < 1 || y < 1 || z < 1 || !GraphicsDevice.HasGl)
            return;
        if (kernels[kernel].ProgramOf(source.VariantOf(keywords)) is not { } program)
            return;
        program.Use(new ValueLookup(kernels[kernel].Values, values, none));
        GraphicsDevice.Gl.DispatchCompute((uint)x, (uint)y, (uint)z);
        GraphicsDevice.Gl.MemoryBarrier(MemoryBarrierMask.AllBarrierBits);
    }
}
