namespace Orvex.ZGame;

/// <summary>Uploads the players' photos.</summary>
public sealed class UploadMgr : ZSingleton<UploadMgr>, ILifecycle
{
    public void Init() { }

    public void UnInit() { }

    public void UploadPicture(EUploadPlatform platform, UploadParm uploadParm, byte[] bytes)
    {
        if (platform == EUploadPlatform.Stovr)
            UploadPictureToStovr(uploadParm, bytes);
    }

    public void UploadPictureToStovr(UploadParm uploadParm, byte[] bytes)
    {
        var request = StovrXmlRequest.Rent();
        request.InitStovrXml(uploadParm);
        StovrMgr.Instance.TransferUpLoadByte(request, bytes);
    }
}
