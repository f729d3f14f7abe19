/*
 * Runs the far shadows within the renderer's frame and owns the ShadowASM that does the work.
 * OnSetup makes or replaces it when the settings differ, moves it on by a frame and hands the
 * shaders their parameters; Draw then lets it render. Other code reports changes through
 * UpdateTiles and ForceUpdate. In frames without success OnCleanup sets the strength to 0.
 */
namespace Halvor.Rendering;

/// <summary>The sun's shadows far beyond the cascades.</summary>
public sealed partial class ShadowASMPass : ZScriptableRendererPassSingleton<ShadowASMPass>
{
    const string Keyword = "_ASM_SHADOW";

    static readonly int parameters = Shader.PropertyId("_ASMParameters01"), range = Shader.PropertyId("_ASMTileFarPlane"), distance = Shader.PropertyId("_ASMaxDistance"), strength = Shader.PropertyId("_ASMShadowStrength"),
        pcf = Shader.PropertyId("_ASMEnablePCF"), mrf = Shader.PropertyId("_ASMEnableMrfPCF"), parallax = Shader.PropertyId("_ASMEnableMrfPCFParallax");

    [SerializeField] Setting setting_ = new();
    /// <summary>Those that the tiles were made with.</summary>
    Setting? currentSetting_;
    ShadowASM? asmShadow_;

    public Setting ASMSetting => setting_;

    /// <summary>The place of everything has changed.</summary>
    public bool ForceUpdate { get; set; }

    /// <summary>Things in the box have come or gone.</summary>
    public void UpdateTiles(Bounds box) => asmShadow_?.UpdateTile(box);

    public override bool OnInitialize() => CheckMaterial("Farshore/ShadowASM");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        if (renderer.IsFullScreenUI || renderer.IsExtendRenderScale || ZDrawSceneMaskPass.StandsForScene || !ZHizMapPass.IsFor(cameraData))
            return false;
        // The tiles are drawn from the camera's culling results, which must therefore include
        // shadow casters.
        cullingParameters.Options |= CullingOptions.ShadowCasters;
        return true;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (renderingData.lightData.MainLight?.Light is not { Shadows: not LightShadowMode.None } light)
        {
            // Tiles may grow stale while no light casts shadows, so all begin anew when one does
            // again.
            ForceUpdate = true;
            isConfigureSuccess = false;
            return;
        }
        // Records compare by value, so a change to any field discards all tiles and atlases. At
        // first currentSetting_ is null, which differs too, so asmShadow_ exists from here on.
        if (currentSetting_ != setting_)
        {
            asmShadow_?.Dispose();
            // A copy is needed: with a shared object, edits made in place would never show as a
            // difference.
            currentSetting_ = setting_ with { };
            asmShadow_ = new ShadowASM(currentSetting_);
        }
        if (setting_.ASMLayerMask != 0)
            light.CullingMask = setting_.ASMLayerMask;
        asmShadow_!.Update(light.Transform.Rotation, ForceUpdate || setting_.ASMForceUpdateForDebug);
        // Cleared only after use, so a request made while the pass rests is kept until it runs
        // again.
        ForceUpdate = false;
        asmShadow_.PrepareRender(renderingData.cameraData.camera);
        // The second value counts levels, not halvings: 2 halvings of 128 m give 3 levels of 128,
        // 64 and 32 m.
        cmd.SetGlobalVector(parameters, new Vector4(setting_.ASMAtlasSlice, setting_.ASMMaxRefinement + 1, setting_.ASMTileSize, setting_.ASMTileBorderTexels));
        cmd.SetGlobalVector(range, new Vector4(setting_.ASMTileFarPlane, setting_.ASMLargestTileWorldSize));
        cmd.SetGlobalFloat(distance, setting_.ASMDistanceMax);
        cmd.SetGlobalFloat(strength, light.ShadowStrength);
        // Effects are compared by their order, so one also turns on those of lower value. The test
        // for MRF is the same as in UsesDEM, which decides whether there is a DEM atlas to read.
        cmd.SetGlobalFloat(pcf, setting_.ASMEffect >= EASMEffect.PCF ? 1 : 0);
        cmd.SetGlobalFloat(mrf, setting_.ASMEffect >= EASMEffect.MRF ? 1 : 0);
        cmd.SetGlobalFloat(parallax, setting_.ASMEffect >= EASMEffect.MRF_PARLLAX ? 1 : 0);
        cmd.SetKeyword(Keyword, true);
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => asmShadow_!.Render(cmd, renderingData, material);

    /// <summary>The keyword stays also while they rest: everything would need another program then.</summary>
    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        if (!isConfigureSuccess)
            cmd.SetGlobalFloat(strength, 0);
    }

    public override void OnDispose()
    {
        Shader.DisableKeyword(Keyword);
        asmShadow_?.Dispose();
        (asmShadow_, currentSetting_, ForceUpdate) = (null, null, false);
    }
}
