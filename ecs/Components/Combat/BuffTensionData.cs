using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>How a buff pulls the player towards the entity that it came from.</summary>
public sealed class BuffTensionData : IObjPooled
{
    static readonly ZObjectPool<BuffTensionData> pool_ = new(() => new BuffTensionData(), 0, 0);

    public int BuffUuid;
    public long TargetUuid;
    public ZList<int>? StrengthConfig;
    public int StrengthSegmentLength;
    public int MaxLength;

    BuffTensionData() { }

    public static BuffTensionData Rent(int buffUuid)
    {
        var data = pool_.Rent();
        data.BuffUuid = buffUuid;
        return data;
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        ZList<int>.Return(ref StrengthConfig);
        BuffUuid = StrengthSegmentLength = MaxLength = 0;
        TargetUuid = 0;
    }

    public void Recycle() => pool_.Recycle(this);
}
