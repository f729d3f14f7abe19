/*
 * Lets callers name a shader value by its text: each method turns the name into an id with
 * Shader.PropertyId and passes it on, with the value unchanged, to the method of the same name on
 * the interface. Nothing is kept here between calls, so the name is looked up again every time;
 * code that runs often can fetch the id once and use it directly.
 */
namespace VeltEngine;

/// <summary>The calls of <see cref="IShaderValues"/> with a name in place of the id.</summary>
public static class ShaderValuesByName
{
    /// <summary>
    /// The inner call passes an id, not a string, so it binds to the interface's own method and
    /// does not come back here.
    /// </summary>
    public static void SetFloat(this IShaderValues s, string name, float v) => s.SetFloat(Shader.PropertyId(name), v);
    public static void SetInt(this IShaderValues s, string name, int v) => s.SetInt(Shader.PropertyId(name), v);
    public static void SetVector(this IShaderValues s, string name, Vector4 v) => s.SetVector(Shader.PropertyId(name), v);
    public static void SetColor(this IShaderValues s, string name, Color v) => s.SetColor(Shader.PropertyId(name), v);
    public static void SetMatrix(this IShaderValues s, string name, Matrix4x4 v) => s.SetMatrix(Shader.PropertyId(name), v);
    public static void SetTexture(this IShaderValues s, string name, Texture? t) => s.SetTexture(Shader.PropertyId(name), t);
    public static void SetBuffer(this IShaderValues s, string name, ComputeBuffer? b) => s.SetBuffer(Shader.PropertyId(name), b);
    /// <summary>
    /// A span cannot be stored in an object on the heap, so an implementation that keeps the
    /// numbers has to copy them during the call.
    /// </summary>
    public static void SetFloats(this IShaderValues s, string name, ReadOnlySpan<float> v) => s.SetFloats(Shader.PropertyId(name), v);
    public static void SetVectors(this IShaderValues s, string name, ReadOnlySpan<Vector4> v) => s.SetVectors(Shader.PropertyId(name), v);
    public static void SetMatrices(this IShaderValues s, string name, ReadOnlySpan<Matrix4x4> v) => s.SetMatrices(Shader.PropertyId(name), v);
    public static float GetFloat(this IShaderValues s, string name) => s.GetFloat(Shader.PropertyId(name));
    public static int GetInt(this IShaderValues s, string name) => s.GetInt(Shader.PropertyId(name));
    public static Vector4 GetVector(this IShaderValues s, string name) => s.GetVector(Shader.PropertyId(name));
    public static Color GetColor(this IShaderValues s, string name) => s.GetColor(Shader.PropertyId(name));
    public static Matrix4x4 GetMatrix(this IShaderValues s, string name) => s.GetMatrix(Shader.PropertyId(name));
    public static Texture? GetTexture(this IShaderValues s, string name) => s.GetTexture(Shader.PropertyId(name));
}
