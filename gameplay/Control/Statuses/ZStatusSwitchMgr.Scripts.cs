namespace Orvex.ZGame;

// Scripts know a status by its number.
partial class ZStatusSwitchMgr
{
    public void RegPreSwitchHandler(int state, Action<int> handler) => scriptHandlers_.TryAdd((EStatusSwitch)state, handler);
    public void UnRegPreSwitchHandler(int state) => scriptHandlers_.Remove((EStatusSwitch)state);

    public void SetStateActive(int curState, bool active) => SetStateActive((EStatusSwitch)curState, active);
    public bool GetStateActive(int curState) => IsStateActive((EStatusSwitch)curState);

    public bool CheckSwitchEnable(int toState) => CheckSwitchEnable((EStatusSwitch)toState);

    /// <returns>-1 if nothing refuses, else the number of the status that does</returns>
    public int CheckSwitchEnableWithReason(int toState) => CheckSwitchEnable((EStatusSwitch)toState, out var refuseState) ? -1 : (int)refuseState;

    public bool TrySwitchToState(int toState) => TrySwitchToState((EStatusSwitch)toState);
    public void SwitchToState(int toState) => SwitchToState((EStatusSwitch)toState);
}
