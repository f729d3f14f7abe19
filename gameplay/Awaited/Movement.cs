namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class ItemMoveComp : ZComponent;
public sealed class SimulateHandInHandComp : ZComponent;
