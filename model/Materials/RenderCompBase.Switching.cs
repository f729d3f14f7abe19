using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

// Other materials, shaders and textures for a while. New materials know nothing of the model, so its values are written to them.
partial class RenderCompBase
{
    /// <param name="matPaths">one for each slot of a renderer, or one for all</param>
    public VeltTask SwitchMaterials(uint type, IReadOnlyList<string> matPaths) => Dress(type, mat => mat.SwitchMat(matPaths), ZCancelSource.NeverCancelToken);

    /// <summary>Only one slot of each renderer.</summary>
    public VeltTask SwitchMaterials(uint type, int index, string path) => Dress(type, mat => mat.SwitchMat(index, path), ZCancelSource.NeverCancelToken);

    /// <param name="onChanged">what was set meanwhile shows on the renderers' own materials, too</param>
    public void ResetMaterials(uint type, bool onChanged)
    {
        foreach (var mat in Of(type))
        {
            mat.ResetSwitchMat();
            if (onChanged)
                refresh(mat);
        }
    }

    public void SwitchUIFadeMat(string matPath, uint token, int mask, Action? callback = null, Action<Exception>? onException = null) =>
        AsyncSwitchUIFadeMat(matPath, token, mask).Deliver(callback, onException);

    /// <summary>A material that can fade, for models in screens. It looks like what it replaces.</summary>
    public VeltTask AsyncSwitchUIFadeMat(string matPath, uint token, int mask) => Dress((uint)mask, mat => mat.SwitchUIFadeMat(matPath), token);

    public void ResetUIFadeMat(int mask) => ResetMaterials((uint)mask, false);

    public void SwitchShader(string shaderName, int mask = (int)EModelRenderMask.BODY)
    {
        foreach (var mat in Of((uint)mask))
            mat.SwitchShader(shaderName);
    }

    public void ResetShader(int mask = (int)EModelRenderMask.BODY)
    {
        foreach (var mat in Of((uint)mask))
            mat.ResetShader();
    }

    public void SwitchTexture(EModelChangeTextureType type, string addr, uint mask)
    {
        foreach (var mat in Of(mask))
            mat.SwitchTexture(type, addr).Forget();
    }

    public void ResetOriginTexture(EModelChangeTextureType type, uint mask)
    {
        foreach (var mat in Of(mask))
            mat.ResetOriginTexture(type);
    }

    /// <summary>An empty address goes back to the texture that the material came with.</summary>
    public void ChangeTexture(string? address, uint mask)
    {
        if (string.IsNullOrEmpty(address))
            ResetOriginTexture(EModelChangeTextureType.EMatCap, mask);
        else
            SwitchTexture(EModelChangeTextureType.EMatCap, address, mask);
    }

    async VeltTask Dress(uint type, Func<ZModelRenderMatBase, VeltTask<bool>> dress, uint token)
    {
        var switches = ZList<VeltTask>.Rent(8);
        try
        {
            foreach (var mat in Of(type))
                switches.Add(Dress(mat, dress(mat)));
            await ZTaskUtils.WaitAllTasks(switches, token, false);
        }
        finally
        {
            ZList.Return(ref switches!);
        }
    }

    async VeltTask Dress(ZModelRenderMatBase mat, VeltTask<bool> dressing)
    {
        if (await dressing)
            refresh(mat);
    }
}
