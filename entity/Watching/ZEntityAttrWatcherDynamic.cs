using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Calls a script when one of an entity's attributes has changed. It may wait for an entity that is not there yet.</summary>
public sealed class ZEntityAttrWatcherDynamic : ZEntityAttrWatcher, IObjPooled
{
    static uint tokenSerialId_;

    Action<ZEntity>? onAttrChanged_;
    uint[] checkAttrIdx_ = [];

    /// <summary>0 while nobody uses the watcher.</summary>
    public uint Token { get; private set; }

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    public void Init(uint[] checkAttrIdx, Action<ZEntity>? onAttrChanged) => (checkAttrIdx_, onAttrChanged_) = (checkAttrIdx, onAttrChanged);

    /// <summary>Follows the entity, and calls back at once.</summary>
    public void Begin(ZEntity entity)
    {
        SetHost(entity);
        Bind(entity.Attrs);
        OnAttrChanged();
    }

    public void End()
    {
        Unbind();
        MarkChanged(false);
        SetHost(null!);
    }

    public override void OnAttrChanged()
    {
        try
        {
            onAttrChanged_?.Invoke(Host);
        }
        catch (Exception e)
        {
            DAraz.ZDebug.LogError(e, e.Message);
        }
    }

    public void OnRent()
    {
        Token = ++tokenSerialId_;
        if (tokenSerialId_ == uint.MaxValue)
            tokenSerialId_ = 0;
    }

    public void OnRecycle()
    {
        End();
        (Token, onAttrChanged_, checkAttrIdx_) = (0, null, []);
    }

    public void Recycle() => ZObjectPool<ZEntityAttrWatcherDynamic>.Shared.Recycle(this);
}
