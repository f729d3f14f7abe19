namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class SimulateHandInHandComp : ZComponent;
public sealed class MultActionAttrWatcher : AwaitedWatcher;
public sealed class MultActionStateWatcher : AwaitedWatcher;
public sealed class OfflineTimeWatcher : AwaitedWatcher;
