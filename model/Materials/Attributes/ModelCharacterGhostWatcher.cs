/*
 * Sends the ghost's direction and colour to the renderers whenever the attribute changes.
 */
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Bodies that blur into the direction that they come from.</summary>
public sealed class ModelCharacterGhostWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelCharacterGhost);

    public override void OnAttrChanged()
    {
        var ghost = Model.GetAttr<ModelCharacterGhostData>(EModelCharacterGhost);
        // An inactive ghost is switched off by a default direction and white, whatever its data
        // still holds.
        Model.RenderComp?.SetCharacterGhost(ghost.ActiveGhost ? ghost.Way : default, ghost.ActiveGhost ? ghost.GhostColor : Color.White, (uint)EModelRenderMask.All);
    }
}
