namespace Orvex.ZGame;

/// <summary>Starts uploads to the object storage.</summary>
public sealed class StovrMgr : ZSingleton<StovrMgr>, ILifecycle
{
    public void Init() { }

    public void UnInit() { }

    /// <summary>The request raises its event when the upload has ended, and then recycles itself.</summary>
    public void TransferUpLoadByte(StovrXmlRequest request, byte[] bytes) => Upload(request, bytes).Forget();

    /// <summary>The request stays the caller's. A failure of the upload reaches the caller; a missing file is only told by the request.</summary>
    public async VeltTask<StovrXmlRequest> TransferUploadFile(StovrXmlRequest request, string srcPath)
    {
        request.IsSuccess = false;
        if (!File.Exists(srcPath))
            return request;
        await request.StovrXml!.Put(request.Bucket, request.SaveKey, await File.ReadAllBytesAsync(srcPath));
        request.IsSuccess = true;
        return request;
    }

    static async VeltTask Upload(StovrXmlRequest request, byte[] bytes)
    {
        var isStored = false;
        try
        {
            await request.StovrXml!.Put(request.Bucket, request.SaveKey, bytes);
            isStored = true;
        }
        catch (StovrServerException e)
        {
            ZDebug.LogError("StovrServerException:{0}", e.Message);
        }
        catch (Exception e)
        {
            ZDebug.LogError("StovrClientException:{0}", e);
        }
        request.UpLoadResultCallEvent.Invoke(isStored);
        request.Recycle();
    }
}
