using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// What one kind of effect of one buff does here. The buff may have it do more of the same later; when the buff ends, it undoes all of
/// it, while the buff is still listed.
/// </summary>
public abstract class BuffEffectProcess : IObjPooled
{
    protected BuffComp buffComp_ = null!;
    protected int buffUuid_;

    protected ZEntity Host => buffComp_.Host;

    protected static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    /// <summary>Null for a buff that this client does not show.</summary>
    protected BuffItem? Buff => buffComp_.TryGetBuffByUuid(buffUuid_, out var buff) ? buff : null;

    public void Process(BuffComp buffComp, int buffUuid, BuffEffectLogicInfo logicInfo)
    {
        (buffComp_, buffUuid_) = (buffComp, buffUuid);
        Process(logicInfo.RawData.Span);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        if (buffComp_ == null)
            return;
        Stop();
        (buffComp_, buffUuid_) = (null!, 0);
    }

    public abstract void Recycle();

    /// <param name="data">what the server says of the effect, encoded by its kind</param>
    protected abstract void Process(ReadOnlySpan<byte> data);

    protected virtual void Stop() { }

    protected static T Read<T>(ReadOnlySpan<byte> data) where T : class, IMessage<T>
    {
        var message = T.Rent();
        message.MergeFrom(data);
        return message;
    }

    /// <summary>Ends all that the buff plays.</summary>
    protected void StopShow()
    {
        if (Buff is { } buff)
            Host.Buff?.StopBuff(buff.BuffBaseId, buffUuid_);
    }
}
