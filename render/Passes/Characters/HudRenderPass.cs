using Halvor.Rendering;
using Orvex.Core;

namespace Orvex.Hud;

/// <summary>Draws what stands over heads in the world, from lists that the HUD records anew in every frame.</summary>
public sealed class HudRenderPass : ZScriptableRendererPassSingleton<HudRenderPass>
{
    readonly List<CommandList> hudCmds_ = new(8);

    /// <summary>Once each, even if no camera has drawn for some frames.</summary>
    public void AddHudCommandBuffer(CommandList cmd)
    {
        if (!hudCmds_.Contains(cmd))
            hudCmds_.Add(cmd);
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        hudCmds_.Count > 0 && !renderer.IsFullScreenUI && !ZDrawSceneMaskPass.StandsForScene && !renderer.IsExtendRenderScale
        && (GameContext.IsHudTest || cameraData.cameraType == CameraKind.Game && GameContext.IsGameEntered);

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        base.Execute(ref context, ref renderingData, renderer);
        foreach (var hud in hudCmds_)
            context.Execute(hud);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: false);

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => hudCmds_.Clear();
}
