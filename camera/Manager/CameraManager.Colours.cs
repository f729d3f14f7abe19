using DAraz;
using Halvor.Rendering;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// Colours of the whole picture, and whole screens of one colour.
partial class CameraManager
{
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
        (colourFilter_, table) = (table, colourFilter_);
        grading.EnableOverride.Override(true);
        grading.OverrideLut.Override(colourFilter_);
        ZResLoader.Instance.ReleaseAsset(ref table);
    }

    public void CancelColorGradeFilterValue()
    {
        colourFilterRequests_++;
        if (Grading is { } grading)
        {
            grading.EnableOverride.Override(false);
            grading.OverrideLut.Override(null);
            grading.OverrideLut.Overridden = false;
        }
        ZResLoader.Instance.ReleaseAsset(ref colourFilter_);
    }

    static ZColorGradingVolume? Grading => FarshoreEnvInterface.instance?.GetColorGrading();

    /// <param name="effectName">what the scripts know, or one of the fades to and from one colour</param>
    public void PlayScreenEffect(string effectName)
    {
        switch (effectName)
        {
            case "fade_black" or "fade_white": CallLuaBridge.SetBlackMaskIn(false, effectName == "fade_white"); break;
            case "fade_out" or "fade_out_white": CallLuaBridge.SetBlackMaskOut(false, effectName == "fade_out_white"); break;
            default: LuaClient.Instance?.SendEventToLua("ON_SHOW_SCREENFFECT", effectName); break;
        }
    }
}
