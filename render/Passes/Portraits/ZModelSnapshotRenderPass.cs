/*
 * Draws each playing entry of ModelInfoList into a temporary texture, then through the entry's own
 * Finish material into its RT. The scene's light is noted before the first entry, each entry sets
 * light and matrices for itself, and after the last one light, matrices and target go back to the
 * camera's. Entries are added from outside, but OnDispose recycles those still in the list.
 */
namespace Halvor.Rendering;

/// <summary>Draws models for screens into pictures of their own, each as its own camera sees it. It does not matter which camera calls for it.</summary>
public sealed class ZModelSnapshotRenderPass : ZScriptableRendererPassSingleton<ZModelSnapshotRenderPass>
{
    const string OwnPass = "NoSubPass", StrandShadows = "_OFFSET_SHADOW";
    const int Outline = 1, Surface = 0;

    static readonly int texelSize = Shader.PropertyId("_Model_RT_Screen_TexelSize"), drawn = Shader.PropertyId("_ModelSnapshotRenderTexture");

    /// <summary>By the textures that they are drawn into.</summary>
    public Dictionary<RenderTexture, ZModel2RTInfo> ModelInfoList { get; } = [];

    public override bool OnInitialize() => CheckMaterial("Farshore/PPS/EasyRTUber");

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => ModelInfoList.Count > 0;

    public override void OnDispose()
    {
        foreach (var info in ModelInfoList.Values)
            info.Recycle();
        ModelInfoList.Clear();
    }

    protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        var any = false;
        foreach (var info in ModelInfoList.Values)
        {
            // Entries that are paused or lack renderers or a texture are passed over. For the
            // others, Materials must have an array at each index of Renders.
            if (info is not { IsPlaying: true, Renders: { Count: > 0 } renderers, RT: { } picture })
                continue;
            // Once for all entries and before the first switch, so that the scene's light is noted
            // and not that of a model.
            if (!any)
                ZModel2RTLight.Note();
            any = true;
            ZModel2RTLight.SwitchLightType(cmd, ZModel2RTLight.CurCreatureRTLightType, info.RTCameraPos);
            cmd.SetKeyword(StrandShadows, false);
            cmd.SetViewProjection(info.ViewMatrix, info.ProjectionMatrix);
            cmd.GetTemporary(drawn, picture.Descriptor);
            cmd.SetRenderTarget(new RenderTargetId(drawn));
            cmd.Clear(ClearFlag.All, default);
            // All renderers go through one pass before the next begins. Two renderers A and B give
            // outline A, outline B, surface A, surface B, so no outline is drawn after a surface.
            for (var pass = Outline; pass >= Surface; pass--)
                for (var i = 0; i < renderers.Count; i++)
                    if (renderers[i] is { } part && part)
                        Draw(cmd, part, info.Materials![i], pass);
            Finish(cmd, info, picture);
            cmd.ReleaseTemporary(drawn);
            // As long as things of the land wait for programs, those of the model may.
            if (ProgramTurns.Left is null || ProgramTurns.Waiting == 0)
                info.Count();
        }
        // Without a drawn entry nothing was noted, and PutBack would bring back the values of an
        // earlier frame.
        if (!any)
            return;
        ZModel2RTLight.PutBack(cmd);
        ZScriptableRenderer.SetCameraMatrices(cmd, renderingData.cameraData, setInverseMatrices: false);
        ZScriptableRenderer.Rebind(cmd);
    }

    static void Draw(CommandList cmd, Renderer renderer, Material?[] materials, int index)
    {
        if (!renderer.Enabled)
            return;
        for (var part = 0; part < materials.Length; part++)
        {
            // The second test catches a material that is destroyed but still referenced. Such a
            // part is logged and skipped, while the others are still drawn.
            if (materials[part] is not { } material || !material)
            {
                ZDebug.LogError("ZModelSnapshotRenderPass materials[{0}] is null", part);
                continue;
            }
            // A material with a single pass has no pass 1 and simply sits out the outline round.
            if (index >= material.PassCount)
                continue;
            // In the surface round a pass named NoSubPass goes before pass 0: if it is found at 3,
            // 3 is drawn, and if it is not found, 0.
            cmd.DrawRenderer(renderer, material, part, index == Surface && material.FindPass(OwnPass) is >= 0 and var own ? own : index);
        }
    }

    void Finish(CommandList cmd, ZModel2RTInfo info, RenderTexture picture)
    {
        // Made at the first drawing and kept until OnRecycle destroys it, so each entry has a copy
        // of its own.
        info.Finish ??= new Material(material!);
        cmd.SetRenderTarget(picture, RenderTargetId.None);
        cmd.SetGlobalTexture(ZShaderPropertyId.sourceTex, new RenderTargetId(drawn));
        // For a picture of 512 by 256 this is (1/512, 1/256, 512, 256).
        cmd.SetGlobalVector(texelSize, new Vector4(1f / picture.Width, 1f / picture.Height, picture.Width, picture.Height));
        ZRenderingUtils.Cover(cmd, info.Finish, 0);
    }
}
