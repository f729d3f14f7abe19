using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Gives the scripts each change of the character's data as the server sent it. They keep a copy of the data of their own.</summary>
[ExportServiceToLua("ContainerSyncService")]
public interface IContainerSyncService
{
    /// <summary>Gets address and size of the change, which is there only during the call.</summary>
    Action<nint, int>? OnSync { get; set; }
}
