/*
 * When PlayerTalentComponent changes, gives the target component of a PlayerEnt the current
 * profession and talent ids. Other entities, and players without that component, are passed over.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Whom the player aims at depends on his talent.</summary>
[RegisterService]
public sealed class PlayerTalentSystem : ZSystemBase
{
    public PlayerTalentSystem(ISubscriber<PureComponentChangedEvent<PlayerTalentComponent>> subscriber) => subscriber.Subscribe(static change =>
    {
        if (change.Aspect.Entity is PlayerEnt player)
            player.TargetComp?.OnPrfessionChange(player.GetAttr<int>(EAttrType.AttrProfessionId), player.GetTalentID());
    }).DisposeWith(this);
}
