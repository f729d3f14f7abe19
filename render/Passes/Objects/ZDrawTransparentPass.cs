namespace Halvor.Rendering;

/// <summary>What one can see through. Effects wait for a later pass while corners are darkened, since that would darken them too.</summary>
public sealed class ZDrawTransparentPass : ZDrawObjectsPassSingleton<ZDrawTransparentPass>
{
    static readonly ShaderTag Effect = new("Effect");

    /// <summary>Those of characters lie in their layers, and among everything else that one can see through.</summary>
    protected override ShaderTag? TagOnAllLayers => Effect;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        InitTagIdList();
        base.OnSetup(cmd, ref renderingData, renderer);
    }

    protected override void InitTagIdList()
    {
        base.InitTagIdList();
        if (!ZHbaoRenderPass.IsRuntimeActive)
            m_ShaderTagIdList.Add(Effect);
    }
}
