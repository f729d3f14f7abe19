using VeltEngine.Events;

namespace Orvex.ZGame;

/// <summary>One upload and who hears of its end. The credentials go with it.</summary>
public sealed class StovrXmlRequest : IObjPooled
{
    public ObjectStorage? StovrXml { get; private set; }
    public VeltEvent<bool> UpLoadResultCallEvent => field ??= new();

    /// <summary>Whether a file was stored.</summary>
    public bool IsSuccess { get; set; }
    public string Bucket { get; set; } = "";
    public string SaveKey { get; set; } = "";

    public static StovrXmlRequest Rent() => ZObjectPool<StovrXmlRequest>.Shared.Rent();

    public void InitStovrXml(UploadParm uploadParm)
    {
        InitStovrXml(uploadParm.TmpSecretId, uploadParm.TmpSecretKey, uploadParm.Region, uploadParm.TmpToken, uploadParm.ExpireTime, uploadParm.CallBackFunc);
        (Bucket, SaveKey) = (uploadParm.Bucket, uploadParm.SaveKey);
    }

    /// <summary>The storage itself refuses credentials that have expired.</summary>
    public void InitStovrXml(string tmpSecretId, string tmpSecretKey, string region, string tmpToken, long expireTime, VeltAction<bool>? callBackFunc)
    {
        UpLoadResultCallEvent.RemoveAllListeners();
        if (callBackFunc != null)
            UpLoadResultCallEvent.AddListener(callBackFunc);
        StovrXml = new(tmpSecretId, tmpSecretKey, tmpToken, region);
    }

    public void Recycle()
    {
        UpLoadResultCallEvent.RemoveAllListeners();
        ZObjectPool<StovrXmlRequest>.Shared.Recycle(this);
    }

    public void OnRent() { }

    public void OnRecycle() => StovrXml = null;
}
