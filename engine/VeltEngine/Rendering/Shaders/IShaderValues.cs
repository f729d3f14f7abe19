namespace VeltEngine;

/// <summary>Values that shaders read, by the ids of <see cref="Shader.PropertyId"/>. Floats, ints, vectors and colours of one id are one value.</summary>
public interface IShaderValues
{
    void SetFloat(int id, float v);
    void SetInt(int id, int v);
    void SetVector(int id, Vector4 v);
    void SetColor(int id, Color v);
    void SetMatrix(int id, Matrix4x4 v);
    void SetTexture(int id, Texture? t);
    void SetBuffer(int id, ComputeBuffer? b);
    void SetFloats(int id, ReadOnlySpan<float> v);
    void SetVectors(int id, ReadOnlySpan<Vector4> v);
    void SetMatrices(int id, ReadOnlySpan<Matrix4x4> v);
    float GetFloat(int id);
    int GetInt(int id);
    Vector4 GetVector(int id);
    Color GetColor(int id);
    Matrix4x4 GetMatrix(int id);
    Texture? GetTexture(int id);
}
