using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Gives the scripts each change of the dungeon's state as the server sent it.</summary>
[ExportServiceToLua("DungeonSyncService")]
public interface IDungeonSyncService
{
    /// <inheritdoc cref="IContainerSyncService.OnSync"/>
    Action<nint, int>? OnSync { get; set; }
}
