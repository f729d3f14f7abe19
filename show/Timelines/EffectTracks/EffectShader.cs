using VeltEngine;

namespace QJX.TimeLine;

/// <summary>A family of effect shaders: the ids of what its clips animate, 0 for what it lacks.</summary>
public interface IEffectShader
{
    static abstract EffectShader Ids { get; }
}

public sealed record EffectShader(int DisslutionIntensity, int DisColor, int MainTexOffset, int VertexTexOffset, int BillboardMatrix0, int BillboardMatrix1)
{
    internal static EffectShader Of(string dissolve, string color, string mainTexture, string? vertexTexture) => new(Shader.PropertyId(dissolve), Shader.PropertyId(color), Shader.PropertyId(mainTexture),
        vertexTexture == null ? 0 : Shader.PropertyId(vertexTexture), vertexTexture == null ? 0 : Shader.PropertyId("_BillboardMatrix0"), vertexTexture == null ? 0 : Shader.PropertyId("_BillboardMatrix1"));
}
