/*
 * Looks up shaders and property ids, and sets values and keywords globally instead of on one
 * Material or ComputeShader.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Shader : VeltObject
{
    /// <summary>
    /// May return null, so check before building a Material from it.
    /// </summary>
    public static Shader? Find(string name) => throw null!;
    /// <summary>
    /// Turns a name into the integer key the setters take; keep the result in a static field where
    /// calls are frequent.
    /// </summary>
    public static int PropertyId(string name) => throw null!;
    public static string PipelineTags { get; set; } = "";
    public static void SetGlobalFloat(int id, float v) => throw null!;
    public static void SetGlobalInt(int id, int v) => throw null!;
    public static void SetGlobalVector(int id, Vector4 v) => throw null!;
    public static void SetGlobalColor(int id, Color v) => throw null!;
    public static void SetGlobalMatrix(int id, Matrix4x4 v) => throw null!;
    public static void SetGlobalTexture(int id, Texture? t) => throw null!;
    public static void SetGlobalBuffer(int id, ComputeBuffer? b) => throw null!;
    public static void SetGlobalFloats(int id, ReadOnlySpan<float> v) => throw null!;
    public static void SetGlobalVectors(int id, ReadOnlySpan<Vector4> v) => throw null!;
    public static void SetGlobalMatrices(int id, ReadOnlySpan<Matrix4x4> v) => throw null!;
    /// <summary>
    /// Static and therefore global; Material has instance methods of the same name.
    /// </summary>
    public static void EnableKeyword(string k) => throw null!;
    public static void DisableKeyword(string k) => throw null!;
    public static bool IsKeywordEnabled(string k) => throw null!;
}
