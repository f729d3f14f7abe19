using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// For a while a renderer shows other materials, textures or shaders. What it showed stays until the new ones are there.
partial class ZModelRenderMatBase
{
    const string StandardShader = "Farshore/Creature/Normal";

    readonly Dictionary<Material, Shader> originMatShaders_ = new(ReferenceEqualityComparer.Instance);
    Texture2D?[] originMatCapTexture_ = [];
    Texture2D? changedMatCapTexture_, changedFashionNoiseTexture_;
    ZCancelSource? switchCancelSource_, switchMatCancelSource_, switchNoiseCancelSource_;

    /// <param name="matPaths">one for each slot, or one for all</param>
    public VeltTask SwitchMat(params IReadOnlyList<string> matPaths) => Switch(async source =>
    {
        var next = new ZModelMaterial?[MAX_MAT_NUM_];
        try
        {
            for (var i = 0; i < (matPaths.Count == 1 ? originMats_.Length : Math.Min(matPaths.Count, MAX_MAT_NUM_)); i++)
                if (matPaths[matPaths.Count == 1 ? 0 : i] is { Length: > 0 } path)
                    next[i] = await ZModelMaterialMgr.Instance.InstanceMatAsync(path, source);
        }
        catch
        {
            Release(next);
            throw;
        }
        Release(changedModelMats_);
        next.CopyTo(changedModelMats_, 0);
    });

    public VeltTask SwitchMat(int index, string path) => Switch(async source =>
    {
        var next = string.IsNullOrEmpty(path) ? null : await ZModelMaterialMgr.Instance.InstanceMatAsync(path, source);
        Release(changedModelMats_);
        changedModelMats_[index] = next;
    });

    /// <summary>A material for fading that looks like each one that it replaces.</summary>
    public VeltTask SwitchUIFadeMat(string matPath) => Switch(async source =>
    {
        for (var i = 0; i < renderSharedMaterials_.Length; i++)
        {
            if (await ZModelMaterialMgr.Instance.InstanceMatAsync(matPath, source) is not { } fade)
                continue;
            if (renderSharedMaterials_[i] is { } shown && shown)
                Resemble(fade.Mat, shown);
            ZModelMaterialMgr.Instance.ReleaseMat(ref changedModelMats_[i]);
            changedModelMats_[i] = fade;
        }
    });

    public void ResetSwitchMat()
    {
        clearChangedMats();
        processMat();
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
            for (var i = 0; i < originMatCapTexture_.Length; i++)
                SetTexture(ZShaderParam.MatCap, originMatCapTexture_[i], i);
            ZResLoader.Instance.ReleaseAsset(ref changedMatCapTexture_);
        }
        else if (type == EModelChangeTextureType.EFashionSuit)
        {
            ZCancelSource.Return(ref switchNoiseCancelSource_);
            SetTexture(ZShaderParam.FashionNoise, null);
            ZResLoader.Instance.ReleaseAsset(ref changedFashionNoiseTexture_);
        }
    }

    public void SwitchShader(string shaderName)
    {
        if (Shader.Find(shaderName) is not { } shader)
            return;
        foreach (var mat in Mats)
        {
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

    /// <summary>Another switch, a reset and the end of the renderer's life each end one that still loads.</summary>
    async VeltTask Switch(Func<ZCancelSource, VeltTask> load)
    {
        ZCancelSource.Return(ref switchCancelSource_);
        var source = switchCancelSource_ = ZCancelSource.Rent();
        try
        {
            await load(source);
            ResetShader();
            processMat();
            UpdateRenderMatPass();
            UpdateRenderMatKeyword();
            ZCancelSource.Return(ref switchCancelSource_);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    async VeltTask SwitchTexture(int property, string addr, bool isMatCap)
    {
        ZCancelSource.Return(ref isMatCap ? ref switchMatCancelSource_ : ref switchNoiseCancelSource_);
        var source = ZCancelSource.Rent();
        (isMatCap ? ref switchMatCancelSource_ : ref switchNoiseCancelSource_) = source;
        try
        {
            if (await ZResLoader.Instance.LoadAssetAsync<Texture2D>(addr, source.CreateToken()) is not { } texture)
                return;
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
        ZCancelSource.Return(ref switchCancelSource_);
        Release(changedModelMats_);
    }

    void EndTextureSwitches()
    {
        ZCancelSource.Return(ref switchMatCancelSource_);
        ZCancelSource.Return(ref switchNoiseCancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref changedMatCapTexture_);
        ZResLoader.Instance.ReleaseAsset(ref changedFashionNoiseTexture_);
    }

    static void Release(ZModelMaterial?[] copies)
    {
        foreach (ref var copy in copies.AsSpan())
            ZModelMaterialMgr.Instance.ReleaseMat(ref copy);
    }

    static void Resemble(Material fade, Material shown)
    {
        var (shader, queue) = (fade.Shader, fade.RenderQueue);
        fade.CopyFrom(shown);
        (fade.Shader, fade.RenderQueue) = (shader, queue);
        if (shown.Shader.Name != StandardShader)
            return;
        var color = fade.GetVector(ZShaderParam.Main_Color[0]);
        fade.SetVector(ZShaderParam.Main_Color[0], new Vector4(color.X, color.Y, color.Z, 1));
    }
}
