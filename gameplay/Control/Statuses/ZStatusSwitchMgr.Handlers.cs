namespace Orvex.ZGame;

// Each status has room for one handler of the game and one of the scripts; the first that registers stays.
partial class ZStatusSwitchMgr
{
    readonly Dictionary<EStatusSwitch, Action<EStatusSwitch>> handlers_ = [];
    readonly Dictionary<EStatusSwitch, Action<int>> scriptHandlers_ = [];

    /// <param name="handler">ends the status in favour of the one that it is given</param>
    public void RegPreSwitchHandler(EStatusSwitch state, Action<EStatusSwitch> handler) => handlers_.TryAdd(state, handler);
    public void UnRegPreSwitchHandler(EStatusSwitch state) => handlers_.Remove(state);

    void Handle(EStatusSwitch state, EStatusSwitch toState)
    {
        if (handlers_.TryGetValue(state, out var handler))
            handler(toState);
        if (scriptHandlers_.TryGetValue(state, out var scriptHandler))
            scriptHandler((int)toState);
    }
}
