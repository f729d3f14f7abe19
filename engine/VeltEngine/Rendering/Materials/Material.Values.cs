/*
 * Reads and writes a material's shader values by id. Setters write only to the material's own
 * block, so a shader's defaults stay as they are for its other materials; getters ask SourceOf for
 * each id which of the two blocks answers.
 */
namespace VeltEngine;

public sealed partial class Material
{
    /// <summary>Set here or declared by the shader.</summary>
    public bool Has(int id) => values.Has(id) || shader.Defaults.Has(id);

    /// <summary>
    /// Replaces what the list held. Textures are told by order: PropertyKind must keep them from
    /// Texture2D upwards and all other kinds below.
    /// </summary>
    public void GetTextureIds(List<int> ids)
    {
        ids.Clear();
        foreach (var property in shader.Source.Properties)
            if (property.Kind >= PropertyKind.Texture2D)
                ids.Add(Shader.PropertyId(property.Name));
    }

    public void SetTextureTransform(int id, Vector2 scale, Vector2 offset) => SetVector(TransformOf(id), new Vector4(scale.X, scale.Y, offset.X, offset.Y));

    /// <summary>
    /// Only a transform set on this material counts; without one the scale is one, whatever the
    /// shader declares.
    /// </summary>
    public Vector2 GetTextureScale(int id) => values.Has(TransformOf(id)) ? GetVector(TransformOf(id)) is var v ? new Vector2(v.X, v.Y) : default : Vector2.One;

    /// <summary>
    /// A texture named _MainTex has its scale and offset under _MainTex_ST.
    /// </summary>
    static int TransformOf(int textureId) => Shader.PropertyId(PropertyNames.Of(textureId) + "_ST");

    /// <summary>
    /// Being set decides, not the value: a texture set to null here still hides the shader's
    /// default.
    /// </summary>
    MaterialPropertyBlock SourceOf(int id) => values.Has(id) ? values : shader.Defaults;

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
    public float GetFloat(int id) => SourceOf(id).GetFloat(id);
    public int GetInt(int id) => SourceOf(id).GetInt(id);
    public Vector4 GetVector(int id) => SourceOf(id).GetVector(id);
    public Color GetColor(int id) => SourceOf(id).GetColor(id);
    public Matrix4x4 GetMatrix(int id) => SourceOf(id).GetMatrix(id);
    public Texture? GetTexture(int id) => SourceOf(id).GetTexture(id);
}
