using DAraz;
using Orvex.ZGame.Pure;
using VeltEngine;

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

    /// <summary>Gives a loaded file back to the loader it came from; set by whoever loads lip data.</summary>
    public static Action<LoadedText>? ReleaseBakeData { get; set; }

    public void Dispose()
    {
        // Ends a load under way too.
        ZCancelSource.Return(ref CancelSource);
        if (BakeData != null)
            ReleaseBakeData?.Invoke(BakeData);
        this = default;
    }
}
