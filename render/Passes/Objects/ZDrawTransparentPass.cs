namespace Halvor.Rendering;

/// <summary>What one can see through. Effects wait for a later pass while corners are darkened, since that would darken them too.</summary>
public sealed class ZDrawTransparentPass : ZDrawObjectsPassSingleton<ZDrawTransparentPass>
{
    static readonly ShaderTag Effect = new("Effect");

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
