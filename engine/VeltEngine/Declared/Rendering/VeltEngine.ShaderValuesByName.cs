/*
 * Extension methods that turn a name into an id through Shader.PropertyId and forward to the
 * IShaderValues method. Matrices, buffers and arrays have no such form here, so resolve their ids
 * yourself.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class ShaderValuesByName   // every call above with a name in place of the id
{
    /// <summary>
    /// The lookup runs on each call, so prefer a stored id in hot loops.
    /// </summary>
    public static void SetFloat(this IShaderValues s, string name, float v) => s.SetFloat(Shader.PropertyId(name), v);
    public static void SetInt(this IShaderValues s, string name, int v) => s.SetInt(Shader.PropertyId(name), v);
    public static void SetVector(this IShaderValues s, string name, Vector4 v) => s.SetVector(Shader.PropertyId(name), v);
    public static void SetColor(this IShaderValues s, string name, Color v) => s.SetColor(Shader.PropertyId(name), v);
    public static void SetTexture(this IShaderValues s, string name, Texture? t) => s.SetTexture(Shader.PropertyId(name), t);
    public static float GetFloat(this IShaderValues s, string name) => s.GetFloat(Shader.PropertyId(name));
}
