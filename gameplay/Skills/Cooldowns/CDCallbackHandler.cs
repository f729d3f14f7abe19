/*
 * Wraps a callback and remembers the manager that holds it, so that its owner can leave through
 * UnRegisterSelf without knowing the manager.
 */
namespace Orvex.ZGame;

/// <summary>Hears of the cooldowns of one key.</summary>
public sealed class CDCallbackHandler(Action<CDData>? onFire)
{
    CDCallbackMgr? mgr_;

    public void Fire(CDData data) => onFire?.Invoke(data);

    public void OnMgrRegister(CDCallbackMgr mgr) => mgr_ = mgr;

    public void OnMgrUnregister() => mgr_ = null;

    public void UnRegisterSelf() => mgr_?.Unregister(this);
}
