using VeltEngine.Events;

namespace Orvex.ZGame;

/// <summary>Where scripts want something stored, and the passing credentials for it.</summary>
public sealed class UploadParm
{
    public string TmpSecretId = "";
    public string TmpSecretKey = "";
    public string Region = "";
    public string TmpToken = "";
    public string Bucket = "";

    /// <summary>The object's path in the bucket.</summary>
    public string SaveKey = "";
    public long ExpireTime;
    public VeltAction<bool>? CallBackFunc;
}
