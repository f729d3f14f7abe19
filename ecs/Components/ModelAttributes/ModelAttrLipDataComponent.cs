using DAraz;
using Orvex.ZGame.Pure;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrLipDataComponent : IDisposable
{
    public double StartTime;
    public float FakeDuration;
    public string? BakeDataAddr;
    public bool OpenMouthAuto;
    public ZCancelSource? CancelSource;
    public LoadedText? BakeData;
    public bool BakeDataLoaded;
    public int BakeDataCurMouthType;
    public float BakeDataNextStartTime;
    public long BakeDataNextPosition;
    public bool BakeDataEnd;

    public void Dispose()
    {
        // Ends a load under way too.
        ZCancelSource.Return(ref CancelSource);
        if (BakeData != null)
            ZResLoader.Instance.ReleaseAsset(ref BakeData);
        this = default;
    }
}
