using DAraz;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// Colours of the whole picture, and whole screens of one colour.
partial class CameraManager
{
    ZColorGradingVolume? coloured_;
    Texture? colourFilter_;
    int colourFilterRequests_;

    /// <summary>Colours the picture by a table of colours. Of several requests the latest counts, however long each loads.</summary>
    public async VeltTask SetcolorGradFilterValueAsync(bool enabled, string path)
    {
        if (!UsePostProcess || Grading is null)
            return;
        var request = ++colourFilterRequests_;
        var table = await ZResLoader.Instance.LoadAssetAsync<Texture>(path, ZCancelSource.NeverCancelToken);
        if (request != colourFilterRequests_ || Grading is not { } grading)
        {
            ZResLoader.Instance.ReleaseAsset(ref table);
            return;
        }
        if (coloured_ != grading)
            EndColours();
        (coloured_, colourFilter_, table) = (grading, table, colourFilter_);
        grading.EnableOverride.Override(true);
        grading.OverrideLut.Override(colourFilter_);
        ZResLoader.Instance.ReleaseAsset(ref table);
    }

    public void CancelColorGradeFilterValue()
    {
        colourFilterRequests_++;
        EndColours();
        ZResLoader.Instance.ReleaseAsset(ref colourFilter_);
    }

    void EndColours()
    {
        if (coloured_ is { } grading && grading)
        {
            grading.EnableOverride.Override(false);
            grading.OverrideLut.Override(null);
            grading.OverrideLut.Overridden = false;
        }
        coloured_ = null;
    }

    /// <summary>Spaces with a sky of their own have colours of their own too.</summary>
    static ZColorGradingVolume? Grading => FarshoreEnvInterface.instance is not { } environment ? null
        : environment.VirtualCom?.Volume is { IsActiveAndEnabled: true } space ? space.Profile is { } own && own.TryGet<ZColorGradingVolume>(out var grading) ? grading : null
        : environment.GetColorGrading();

    /// <param name="effectName">what the scripts know, or one of the fades to and from one colour</param>
    public void PlayScreenEffect(string effectName)
    {
        switch (effectName)
        {
            case "fade_black" or "fade_white": CallLuaBridge.SetBlackMaskIn(false, effectName == "fade_white"); break;
            case "fade_out" or "fade_out_white": CallLuaBridge.SetBlackMaskOut(false, effectName == "fade_out_white"); break;
            default: CallLuaBridge.SendEvent("ON_SHOW_SCREENFFECT", effectName); break;
        }
    }
}
