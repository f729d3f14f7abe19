namespace Halvor.Rendering;

/// <summary>Lines round characters: their backs, a little larger.</summary>
public sealed class ZOutlinePass : ZDrawObjectsPassSingleton<ZOutlinePass>
{
    /// <summary>In metres: how wide they get, and where they end at the earliest.</summary>
    const float Width = 0.012f, Nearest = 32;

    static readonly ShaderTag effects = new("FXOutline");
    static readonly ShaderTag[] outlines = [new("Outline"), new("Face_Outline"), new("Hair_Outline"), new("Normal_Outline")];

    /// <summary>Beyond they are thinner than half a texel, which takes longer through a lens that brings things near.</summary>
    protected override float FarthestFor(in ZCameraData camera) => MathF.Max(Nearest, Width * camera.cameraTargetDescriptor.Height / MathF.Tan(0.5f * camera.camera.FieldOfView * Mathf.Deg2Rad));

    protected override void InitTagIdList()
    {
        m_ShaderTagIdList.Clear();
        if (ZSobelOutlineFinalPass.IsRuntimeActive)
            m_ShaderTagIdList.Add(effects);
        m_ShaderTagIdList.AddRange(outlines);
    }
}
