namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class InsightComp : ZComponent;
public sealed class PivotGuideComp : ZComponent;
public sealed class PlayerEnvComp : ZComponent;
