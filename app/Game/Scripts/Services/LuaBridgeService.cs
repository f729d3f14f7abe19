namespace Orvex.ZGame.Pure;

/// <summary>Filled by the container, anew for every scene: what a script puts into it ends with the scene.</summary>
public sealed partial class LuaBridgeService : ILuaBridgeService;
