namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class MoveComp : ZComponent;
public sealed class MoveModuleComp : ZComponent;
public sealed class AttachVelocityComp : ZComponent;
public sealed class ItemMoveComp : ZComponent;
public sealed class SimulateHandInHandComp : ZComponent;
