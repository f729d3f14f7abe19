/*
 * Lets Lua scripts watch the attribute state of one entity, chosen by id.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

[ExportServiceToLua("AttrStateComponentWatcherService")]
public interface IAttrStateComponentWatcherService
{
    DisposableProxy OnAttrStateChanged(long entUuid, Action? action);
}
