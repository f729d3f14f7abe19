/*
 * Keeps the values and keywords that are shared by all shaders. The setters pass everything on to
 * one property block, under ids from PropertyId, and keywords go to one KeywordSet. Both live in
 * static state, so a change holds for later draws until it is overwritten or ResetGlobals drops
 * it.
 */
namespace VeltEngine;

public sealed partial class Shader
{
    static readonly KeywordSet globalKeywords = new();

    /// <summary>Values of all shaders that neither a property block nor the material has.</summary>
    internal static MaterialPropertyBlock Globals { get; } = new();
    /// <summary>
    /// Grows when a keyword really changes, so a result worked out from the set can be kept while
    /// this number is the same. Enabling a keyword that is already on leaves it alone.
    /// </summary>
    internal static int GlobalKeywordVersion => globalKeywords.Version;

    public static void SetGlobalFloat(int id, float v) => Globals.SetFloat(id, v);
    public static void SetGlobalInt(int id, int v) => Globals.SetInt(id, v);
    public static void SetGlobalVector(int id, Vector4 v) => Globals.SetVector(id, v);
    public static Vector4 GetGlobalVector(int id) => Globals.GetVector(id);
    public static void SetGlobalColor(int id, Color v) => Globals.SetColor(id, v);
    public static void SetGlobalMatrix(int id, Matrix4x4 v) => Globals.SetMatrix(id, v);
    public static void SetGlobalTexture(int id, Texture? t) => Globals.SetTexture(id, t);
    public static Texture? GetGlobalTexture(int id) => Globals.GetTexture(id);
    public static void SetGlobalBuffer(int id, ComputeBuffer? b) => Globals.SetBuffer(id, b);
    public static void SetGlobalFloats(int id, ReadOnlySpan<float> v) => Globals.SetFloats(id, v);
    public static void SetGlobalVectors(int id, ReadOnlySpan<Vector4> v) => Globals.SetVectors(id, v);
    public static void SetGlobalMatrices(int id, ReadOnlySpan<Matrix4x4> v) => Globals.SetMatrices(id, v);

    internal static IReadOnlyCollection<string> GlobalKeywords => globalKeywords.All;
    public static void EnableKeyword(string k) => globalKeywords.Set(k, true);
    public static void DisableKeyword(string k) => globalKeywords.Set(k, false);
    public static bool IsKeywordEnabled(string k) => globalKeywords.Contains(k);

    /// <summary>
    /// Clearing the keywords also raises their version, it does not start again from zero.
    /// </summary>
    internal static void ResetGlobals()
    {
        Globals.Clear();
        globalKeywords.Clear();
    }
}
