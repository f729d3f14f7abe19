using DAraz;
using Halvor.Rendering;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZGame;

// Photos can be given other colours later. The file stays as it was taken: the colours are laid over it whenever it is shown.
partial class CameraFrameCtrl
{
    const int OfFile = 0, OfAddress = 1;

    /// <summary>The photo that is shown, the filter that it came with, and one chosen since.</summary>
    int reductionPhotoId_;

    /// <summary>Number of the latest photo that was asked for: only that one may show.</summary>
    int opening_;
    Texture? reductionLut_, setSecondLut_;
    ZCancelSource? lutCancelSource_;

    /// <summary>Shows a photo with the colours that it had.</summary>
    /// <param name="albumTypeId">0 for a file, 1 for a web address</param>
    public async VeltTask ReductionPhotoAsync(RawImage rawImage, string url, int albumTypeId, float exposure, float contrast, float saturation, string? filter, uint token)
    {
        var opening = ++opening_;
        try
        {
            // The pass would go on drawing the photo that is given back here.
            ZPhotoPass.Instance?.UnInit();
            releaseReductionPhoto();
            releaseSecondLut();
            var photo = albumTypeId switch
            {
                OfFile => NativeTextureManager.Instance.Get(url, ZNativeTextureSourceToken.SOURCE_CAMERA_FRAME_CTRL),
                OfAddress => await Download(url, token),
                _ => null,
            };
            if (photo == null)
                return;
            if (opening != opening_)
            {
                NativeTextureManager.Instance.Remove(photo);
                return;
            }
            reductionPhotoId_ = photo.Id;
            if (ZPhotoPass.Instance is not { } pass)
                return;
            pass.Init(photo.MainTexture!);
            (pass.exposure, pass.contrast, pass.saturation) = (exposure, contrast, saturation);
            if (!string.IsNullOrEmpty(filter))
            {
                var lut = await ZResLoader.Instance.LoadAssetAsync<Texture>(CameraLutPublicPath + filter, ZCancelSource.NeverCancelToken);
                if (ZCancelSource.IsCanceled(token) || opening != opening_)
                {
                    ZResLoader.Instance.ReleaseAsset(ref lut);
                    throw ZCancelSource.CancelException;
                }
                pass.filter = reductionLut_ = lut;
            }
            rawImage.Texture = pass.GetResult();
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }
    }

    /// <param name="type">1 exposure, 2 contrast, 3 saturation</param>
    public void SetAlbumSecondEdit(int type, float value)
    {
        if (ZPhotoPass.Instance is not { } pass)
            return;
        switch (type)
        {
            case 1: pass.exposure = value; break;
            case 2: pass.contrast = value; break;
            case 3: pass.saturation = value; break;
        }
    }

    /// <summary>Of several filters the latest counts.</summary>
    /// <param name="filter">empty for none</param>
    public async VeltTask SetAlbumSecondFilter(string? filter)
    {
        ZCancelSource.Return(ref lutCancelSource_);
        if (filter == "")
        {
            ShowFilter(null);
            return;
        }
        var source = lutCancelSource_ = ZCancelSource.Rent();
        Texture? lut = null;
        try
        {
            lut = await ZResLoader.Instance.LoadAssetAsync<Texture>(CameraLutPublicPath + filter, source.CreateToken());
            if (lut is null)
                throw new FileNotFoundException(CameraLutPublicPath + filter);
            ShowFilter(lut);
            (setSecondLut_, lut) = (lut, setSecondLut_);
            ZCancelSource.Return(ref lutCancelSource_);
        }
        catch (ZCancelException)
        {
            // Whoever cancelled it has chosen something else.
        }
        catch (Exception e)
        {
            ZDebug.LogError("[SpriteRender] set sprite error, message={0}", e.Message);
            ShowFilter(null);
            ZCancelSource.Return(ref lutCancelSource_);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref lut);
        }
    }

    public void UnInitReductionPhot()
    {
        opening_++;
        ZPhotoPass.Instance?.UnInit();
        releaseReductionPhoto();
    }

    static void ShowFilter(Texture? lut)
    {
        if (ZPhotoPass.Instance is { } pass)
            pass.filter = lut;
    }

    void releaseReductionPhoto()
    {
        if (reductionPhotoId_ != 0)
            NativeTextureManager.Instance.Remove(reductionPhotoId_);
        reductionPhotoId_ = 0;
        Release(ref reductionLut_);
    }

    void releaseSecondLut()
    {
        ZCancelSource.Return(ref lutCancelSource_);
        Release(ref setSecondLut_);
    }

    /// <summary>Nothing is drawn with a filter that is given back.</summary>
    static void Release(ref Texture? lut)
    {
        if (lut is not null && ReferenceEquals(ZPhotoPass.Instance?.filter, lut))
            ShowFilter(null);
        ZResLoader.Instance.ReleaseAsset(ref lut);
    }
}
