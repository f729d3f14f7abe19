/*
 * Binds a shader to its own values, keywords and pass switches, and can be built from a shader or
 * from another material. Values are keyed by the ids Shader.PropertyId returns, and passes by
 * index or tag.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Material : VeltObject, IShaderValues
{
    public Material(Shader s) { }
    public Material(Material source) { }
    public Shader Shader { get; set; } = null!;
    /// <summary>
    /// On the scale of RenderQueueRange, 2500 is the last opaque value and 2501 the first
    /// transparent one.
    /// </summary>
    public int RenderQueue { get; set; }
    public int PassCount => throw null!;
    public bool Instancing { get; set; }
    /// <summary>
    /// Gives the index form that SetPass and Graphics.Blit take; SetPassEnabled and IsPassEnabled
    /// use a tag string instead.
    /// </summary>
    public int FindPass(string passName) => throw null!;
    public bool SetPass(int pass) => throw null!;
    public void SetPassEnabled(string tag, bool on) => throw null!;
    public bool IsPassEnabled(string tag) => throw null!;
    /// <summary>
    /// Material keywords are plain strings, unlike the LocalKeyword handles ComputeShader uses.
    /// </summary>
    public void EnableKeyword(string k) => throw null!;
    public void DisableKeyword(string k) => throw null!;
    public bool IsKeywordEnabled(string k) => throw null!;
    public bool Has(int id) => throw null!;
    /// <summary>
    /// Results go into the caller's list, which lets one list be reused between calls.
    /// </summary>
    public void GetTextureIds(List<int> ids) => throw null!;
    public void SetTextureTransform(int id, Vector2 scale, Vector2 offset) => throw null!;
    public Vector2 GetTextureScale(int id) => throw null!;
    public void CopyFrom(Material source) => throw null!;

    public void SetFloat(int id, float v) => throw null!;
    public void SetInt(int id, int v) => throw null!;
    public void SetVector(int id, Vector4 v) => throw null!;
    public void SetColor(int id, Color v) => throw null!;
    public void SetMatrix(int id, Matrix4x4 v) => throw null!;
    /// <summary>
    /// Null is an accepted argument, and GetTexture may return null in turn.
    /// </summary>
    public void SetTexture(int id, Texture? t) => throw null!;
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
