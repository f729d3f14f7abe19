namespace Halvor.Rendering;

/// <summary>Lets the player's own shadow fall on what is drawn already, from the map that the <see cref="ZShadowCachePass"/> keeps of him.</summary>
public sealed class ZObjectShadowPass : ZScriptableRendererPassSingleton<ZObjectShadowPass>
{
    const int CullFront = 1, CullBack = 2;
    /// <summary>Metres that the camera keeps from the sides of the box.</summary>
    const float Margin = 0.1f;

    static readonly int s_cullMode = Shader.PropertyId("_CullMode"), s_densityCrossParams = Shader.PropertyId("_DensityCrossParams");

    [SerializeField] float densityCrossStart = 0.4f, densityCrossRnage = 1.5f, densityMaxValue = 0.65f, densityDebugValue;
    [SerializeField] Vector3 boundsExtScale_ = Vector3.One;

    public override bool OnInitialize() => CheckMaterial("Farshore/Object Shadow");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) =>
        !renderer.IsFullScreenUI && ZShadowCachePass.Runs && ZCreateRenderTargetPass.Instance is { createDepthRenderTarget: true };

    /// <summary>Whether the player has a map is known since the other pass was set up.</summary>
    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) =>
        isConfigureSuccess = ZShadowCachePass.Runs && ZShadowCachePass.Instance!.isPlayerShadowSetupSuccess;

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var (box, camera) = (ZShadowCachePass.Instance!.playerBoundInLightingSpace, renderingData.cameraData.camera);
        var turn = renderingData.lightData.MainLight!.Value.LocalToWorld.Rotation;
        var half = new Vector3(box.Extents.X * boundsExtScale_.X, box.Extents.Y * boundsExtScale_.Y, box.Extents.Z * boundsExtScale_.Z);
        // From within, the sides that face the camera lie behind it.
        material!.SetFloat(s_cullMode, IsInBounds(Quaternion.Inverse(turn) * (camera.Transform.Position - box.Center), half, camera.Near + Margin) ? CullFront : CullBack);
        material.SetVector(s_densityCrossParams, new Vector4(densityCrossStart, densityCrossRnage, densityMaxValue, densityDebugValue));
        cmd.SetGlobalTexture(ZShaderPropertyId.depthTexture, renderer.cameraDepthTarget);
        cmd.SetRenderTarget(renderer.cameraColorTarget, RenderTargetId.None);
        if (!material.Compiles(0))
            throw new BrokenShaderException($"{material.Shader.Name} has errors.");
        cmd.DrawMesh(ShadowCacheUtils.volumeCube, Matrix4x4.Trs(box.Center, turn, half * 2), material, 0, 0);
        renderer.BindCamera(cmd);
    }

    internal static bool IsInBounds(Vector3 place, Vector3 half, float offset) =>
        MathF.Abs(place.X) < half.X + offset && MathF.Abs(place.Y) < half.Y + offset && MathF.Abs(place.Z) < half.Z + offset;
}
