/*
 * Puts other materials, textures or shaders on a renderer for a time and takes them off again.
 * Switch loads copies into a local array, and only when the loading is over moves them into
 * changedModelMats_, calls processMat and works passes and keywords out afresh. Textures go
 * through SwitchTexture and ResetOriginTexture, shaders through SwitchShader and ResetShader,
 * which remember the first shader of each material. Each kind of load has its own cancel source,
 * and starting or resetting that kind gives the old source back.
 */
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// For a while a renderer shows other materials, textures or shaders. What it showed stays until the new ones are there.
partial class ZModelRenderMatBase
{
    const string StandardShader = "Farshore/Creature/Normal";

    /// <summary>
    /// Compared by reference, so a lookup does not depend on how Material defines equality.
    /// </summary>
    readonly Dictionary<Material, Shader> originMatShaders_ = new(ReferenceEqualityComparer.Instance);
    Texture2D?[] originMatCapTexture_ = [];
    Texture2D? changedMatCapTexture_, changedFashionNoiseTexture_;
    ZCancelSource? switchCancelSource_, switchMatCancelSource_, switchNoiseCancelSource_;

    /// <summary>Others than its own materials were asked for, even if they could not be had.</summary>
    public bool IsSwitched { get; private set; }

    /// <param name="matPaths">one for each slot, or one for all</param>
    /// <returns>false if something newer came between, or the renderer is gone</returns>
    public VeltTask<bool> SwitchMat(IReadOnlyList<string> matPaths) => Switch(matPaths.Count == 1 ? ForAll(matPaths[0]) : matPaths);

    /// <inheritdoc cref="SwitchMat(IReadOnlyList{string})"/>
    public VeltTask<bool> SwitchMat(int index, string path) => Switch([.. Enumerable.Repeat("", index), path]);

    /// <summary>A material for fading that looks like each one that it replaces.</summary>
    /// <returns><inheritdoc cref="SwitchMat(IReadOnlyList{string})" path="/returns"/></returns>
    public VeltTask<bool> SwitchUIFadeMat(string matPath) => Switch(ForAll(matPath), isFade: true);

    public void ResetSwitchMat()
    {
        clearChangedMats();
        processMat();
        // They missed what happened to the others.
        UpdateRenderMatPass();
        UpdateRenderMatKeyword();
    }

    public VeltTask SwitchTexture(EModelChangeTextureType type, string addr) => type switch
    {
        EModelChangeTextureType.EMatCap => SwitchTexture(ZShaderParam.MatCap, addr, isMatCap: true),
        EModelChangeTextureType.EFashionSuit => SwitchTexture(ZShaderParam.FashionNoise, addr, isMatCap: false),
        _ => VeltTask.Completed,
    };

    public void ResetOriginTexture(EModelChangeTextureType type)
    {
        if (type == EModelChangeTextureType.EMatCap)
        {
            ZCancelSource.Return(ref switchMatCancelSource_);
            // The matcap goes back slot by slot, as each material may have had its own; the noise
            // texture is simply set to null.
            for (var i = 0; i < originMatCapTexture_.Length; i++)
                SetTexture(ZShaderParam.MatCap, originMatCapTexture_[i], i);
            // Released after the slots have been given their own textures back.
            ZResLoader.Instance.ReleaseAsset(ref changedMatCapTexture_);
        }
        else if (type == EModelChangeTextureType.EFashionSuit)
        {
            ZCancelSource.Return(ref switchNoiseCancelSource_);
            SetTexture(ZShaderParam.FashionNoise, null);
            ZResLoader.Instance.ReleaseAsset(ref changedFashionNoiseTexture_);
        }
    }

    /// <summary>Keeps what it has if there is no such shader.</summary>
    public void SwitchShader(string shaderName)
    {
        if (Shader.Find(shaderName) is not { } shader)
            return;
        foreach (var mat in Mats)
        {
            // TryAdd keeps the first shader, so after switching A to B to C a reset goes back to
            // A.
            originMatShaders_.TryAdd(mat, mat.Shader);
            mat.Shader = shader;
        }
    }

    public void ResetShader()
    {
        foreach (var (mat, shader) in originMatShaders_)
            if (mat)
                mat.Shader = shader;
        originMatShaders_.Clear();
    }

    IReadOnlyList<string> ForAll(string path) => [.. Enumerable.Repeat(path, originMats_.Length)];

    /// <summary>Another switch, a reset and the end of the renderer's life each end one that still loads.</summary>
    async VeltTask<bool> Switch(IReadOnlyList<string> paths, bool isFade = false)
    {
        ZCancelSource.Return(ref switchCancelSource_);
        var source = switchCancelSource_ = ZCancelSource.Rent();
        IsSwitched = true;
        // A slot without a path stays null here, and in a plain switch that null takes an earlier
        // replacement away.
        var next = new ZModelMaterial?[MAX_MAT_NUM_];
        try
        {
            for (var i = 0; i < Math.Min(paths.Count, next.Length); i++)
                if (!string.IsNullOrEmpty(paths[i]))
                    next[i] = await ZModelMaterialMgr.Instance.InstanceMatAsync(paths[i], source);
        }
        catch (Exception e)
        {
            // Copies loaded before the failure would be lost otherwise, since nothing else here
            // refers to them.
            Release(next);
            // The field may already hold the source of the newer call that ended this one, so it
            // is left alone.
            if (e is ZCancelException)
                return false;
            ZDebug.LogError(e, e.Message);
            ZCancelSource.Return(ref switchCancelSource_);
            // Nothing newer came between, so a failed load still counts as finished; the old
            // materials stay shown.
            return true;
        }
        for (var i = 0; i < next.Length; i++)
        {
            if (isFade && next[i] is null)
                continue;
            // Must come before the release below: the shown material may be the very copy that is
            // given back.
            if (isFade && i < renderSharedMaterials_.Length && renderSharedMaterials_[i] is { } shown && shown)
                Resemble(next[i]!.Mat, shown);
            Release(ref changedModelMats_[i]);
            changedModelMats_[i] = next[i];
        }
        processMat();
        // New copies know nothing of the current passes and keywords, so both follow processMat.
        UpdateRenderMatPass();
        UpdateRenderMatKeyword();
        ZCancelSource.Return(ref switchCancelSource_);
        return true;
    }

    async VeltTask SwitchTexture(int property, string addr, bool isMatCap)
    {
        ZCancelSource.Return(ref isMatCap ? ref switchMatCancelSource_ : ref switchNoiseCancelSource_);
        var source = ZCancelSource.Rent();
        (isMatCap ? ref switchMatCancelSource_ : ref switchNoiseCancelSource_) = source;
        try
        {
            // Without such a texture the earlier one stays on the materials and stays owned.
            if (await ZResLoader.Instance.LoadAssetAsync<Texture2D>(addr, source.CreateToken()) is not { } texture)
                return;
            // The new texture goes on before the old one is released, so the slots are not left
            // holding a released one.
            SetTexture(property, texture);
            ref var changed = ref isMatCap ? ref changedMatCapTexture_ : ref changedFashionNoiseTexture_;
            ZResLoader.Instance.ReleaseAsset(ref changed);
            changed = texture;
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    void clearChangedMats()
    {
        IsSwitched = false;
        ZCancelSource.Return(ref switchCancelSource_);
        Release(changedModelMats_);
    }

    /// <summary>
    /// Drops both loads and both assets but writes nothing to the materials.
    /// </summary>
    void EndTextureSwitches()
    {
        ZCancelSource.Return(ref switchMatCancelSource_);
        ZCancelSource.Return(ref switchNoiseCancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref changedMatCapTexture_);
        ZResLoader.Instance.ReleaseAsset(ref changedFashionNoiseTexture_);
    }

    void Release(ZModelMaterial?[] copies)
    {
        // Taken by reference so that ReleaseMat can clear the array slot itself.
        foreach (ref var copy in copies.AsSpan())
            Release(ref copy);
    }

    /// <summary>The next one who gets the copy must not find another shader.</summary>
    void Release(ref ZModelMaterial? copy)
    {
        if (copy != null && originMatShaders_.Remove(copy.Mat, out var shader))
            copy.Mat.Shader = shader;
        ZModelMaterialMgr.Instance.ReleaseMat(ref copy);
    }

    static void Resemble(Material fade, Material shown)
    {
        // CopyFrom brings the shown material's shader and queue with it, so the fade material's
        // own are kept aside and put back.
        var (shader, queue) = (fade.Shader, fade.RenderQueue);
        fade.CopyFrom(shown);
        (fade.Shader, fade.RenderQueue) = (shader, queue);
        // Alphas are made 1 only for this shader; for others the copied values stand.
        if (shown.Shader.Name != StandardShader)
            return;
        var color = fade.GetVector(ZShaderParam.Main_Color[0]);
        fade.SetVector(ZShaderParam.Main_Color[0], new Vector4(color.X, color.Y, color.Z, 1));
        foreach (var alpha in ZShaderParam.Base_ColorAlpha)
            fade.SetFloat(alpha, 1);
    }
}
