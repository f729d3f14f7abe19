/*
 * Carries one callback from the pool to a binding and back: OnRent gives a fresh token, Init has
 * to come before Bind because the watched indices are empty until then, and OnRecycle unbinds and
 * clears all three.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Calls a script when one of the world's attributes has changed.</summary>
public sealed class ZWorldAttrWatcherDynamic : ZAttrWatcher, IObjPooled
{
    static readonly ZObjectPool<ZWorldAttrWatcherDynamic> pool_ = new(static () => new ZWorldAttrWatcherDynamic(), 0, 0);
    static uint tokenSerialId_;

    Action? onAttrChanged_;
    uint[] checkAttrIdx_ = [];

    ZWorldAttrWatcherDynamic() { }

    /// <summary>0 while nobody uses the watcher.</summary>
    public uint Token { get; private set; }

    public static ZWorldAttrWatcherDynamic Rent() => pool_.Rent();

    public void Init(uint[] checkAttrIdx, Action? onAttrChanged) => (checkAttrIdx_, onAttrChanged_) = (checkAttrIdx, onAttrChanged);

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    public override void OnAttrChanged() => onAttrChanged_?.Invoke();

    public void OnRent()
    {
        Token = ++tokenSerialId_;
        // Starting over here keeps 0 free as the sign of an unused watcher: after 4294967295 the
        // next token is 1, where a plain overflow would give 0.
        if (tokenSerialId_ == uint.MaxValue)
            tokenSerialId_ = 0;
    }

    public void OnRecycle()
    {
        Unbind();
        (Token, onAttrChanged_, checkAttrIdx_) = (0, null, []);
    }

    public void Recycle() => pool_.Recycle(this);
}
