using VeltEngine.Container;

namespace Orvex.ZGame.Pure;

/// <summary>Filled by the container, anew for every scene: what a script puts into it ends with the scene.</summary>
public sealed class LuaBridgeService : ILuaBridgeService
{
    [Inject] public IContainerSyncService ContainerSyncService { get; set; } = null!;
    [Inject] public ITestLuaService TestLuaService { get; set; } = null!;
}
