using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>A buff that only this client knows of.</summary>
public sealed class ClientBuffInfo : IObjPooled
{
    const int Endless = -1;

    static readonly ZObjectPool<ClientBuffInfo> pool_ = new(static () => new ClientBuffInfo(), 0, 0);
    static readonly ZUniqueIdIntGenerator uuidGenerator_ = new();

    double createTime_;

    public long BuffUuid { get; private set; }

    public int BuffId { get; private set; }

    /// <summary>Of the entity that it comes from.</summary>
    public long SourceUuid { get; private set; }

    /// <summary>What the giver tells those who act on the buff; -1 for nothing.</summary>
    public int UserIntParam { get; private set; }

    /// <summary>In seconds; -1 for a buff that stays until somebody takes it away.</summary>
    public float BuffMaxLife { get; private set; }

    /// <summary>It goes with the next update.</summary>
    public bool IsInValid { get; set; }

    /// <param name="maxLife">0 leaves it to the table</param>
    /// <returns>null if there is no such buff</returns>
    public static ClientBuffInfo? Rent(int buffId, long sourceUuid, int intParam, float maxLife)
    {
        if (!BuffTableBase.GetTable(false)!.TryGetValue(buffId, out var row, false))
            return null;
        var buff = pool_.Rent();
        (buff.BuffId, buff.SourceUuid, buff.UserIntParam, buff.createTime_) = (buffId, sourceUuid, intParam, ZTimeUtils.FrameTime);
        buff.BuffMaxLife = maxLife != 0 ? maxLife : row.DestroyParam is [[_, var life, ..], ..] ? life : Endless;
        return buff;
    }

    /// <summary>Marks a buff whose time is over.</summary>
    public void CheckBuffAlive() => IsInValid |= BuffMaxLife != Endless && ZTimeUtils.FrameTime - createTime_ > BuffMaxLife;

    public void OnRent() => BuffUuid = uuidGenerator_.GenerateId();

    public void OnRecycle() => IsInValid = false;

    public void Recycle() => pool_.Recycle(this);
}
