/*
 * Carries the values and keywords a compute shader runs with, through the IShaderValues setters
 * shared with Material. Setters take integer ids, which Shader.PropertyId produces from names;
 * ShaderValuesByName does that lookup for some of them.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ComputeShader : VeltObject, IShaderValues
{
    public int FindKernel(string name) => throw null!;
    /// <summary>
    /// Resolve the keyword once and pass the result to SetKeyword, which accepts no plain string.
    /// </summary>
    public LocalKeyword Keyword(string name) => throw null!;
    public void SetKeyword(LocalKeyword k, bool on) => throw null!;

    public void SetFloat(int id, float v) => throw null!;
    public void SetInt(int id, int v) => throw null!;
    public void SetVector(int id, Vector4 v) => throw null!;
    public void SetColor(int id, Color v) => throw null!;
    public void SetMatrix(int id, Matrix4x4 v) => throw null!;
    public void SetTexture(int id, Texture? t) => throw null!;
    /// <summary>
    /// Null is an accepted argument, as it is for SetTexture.
    /// </summary>
    public void SetBuffer(int id, ComputeBuffer? b) => throw null!;
    public void SetFloats(int id, ReadOnlySpan<float> v) => throw null!;
    public void SetVectors(int id, ReadOnlySpan<Vector4> v) => throw null!;
    public void SetMatrices(int id, ReadOnlySpan<Matrix4x4> v) => throw null!;
    public float GetFloat(int id) => throw null!;
    public int GetInt(int id) => throw null!;
    public Vector4 GetVector(int id) => throw null!;
    public Color GetColor(int id) => throw null!;
    public Matrix4x4 GetMatrix(int id) => throw null!;
    public Texture? GetTexture(int id) => throw null!;
}
