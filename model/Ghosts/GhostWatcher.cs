using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Each time somebody says how images look, one stays behind.</summary>
public sealed class GhostWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelGhostData);

    public override void OnAttrChanged()
    {
        if (Model.GetZModelComp<GhostComp>() is not { } ghosts)
            return;
        ghosts.Take(Model.GetAttr<GhostAttr>(EModelGhostData));
        ghosts.SpawnGhost();
    }
}
