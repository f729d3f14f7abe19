using DAraz.ZWatcher;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the world when the player has found another place to return to.</summary>
[RegisterService]
public sealed class PivotWatcherSystem : ZSystemBase
{
    public PivotWatcherSystem(ICharDataWatcherService character)
    {
        Watcher.Watch<CharSerialize>().For(data => data.Pivot).OnInit(Tell).OnChange(Tell).AddTo(character.WatcherTree);

        static void Tell(Pivot? _) => ZWorld.Instance.FireWorldEvent(EEventLocalType.PivotDataChange);
    }
}
