namespace Halvor.Rendering;

/// <summary>Lines round characters: their backs, a little larger.</summary>
public sealed class ZOutlinePass : ZDrawObjectsPassSingleton<ZOutlinePass>
{
    static readonly ShaderTag effects = new("FXOutline");
    static readonly ShaderTag[] outlines = [new("Outline"), new("Face_Outline"), new("Hair_Outline"), new("Normal_Outline")];

    /// <summary>Beyond they are thinner than a texel.</summary>
    protected override float Farthest => 32;

    protected override void InitTagIdList()
    {
        m_ShaderTagIdList.Clear();
        if (ZSobelOutlineFinalPass.IsRuntimeActive)
            m_ShaderTagIdList.Add(effects);
        m_ShaderTagIdList.AddRange(outlines);
    }
}
