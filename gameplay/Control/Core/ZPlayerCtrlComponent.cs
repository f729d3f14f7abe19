namespace Orvex.ZGame;

/// <summary>Does the work of a state of the player, who can be taken out of the player's hands.</summary>
public abstract class ZPlayerCtrlComponent : ZCtrlComponent
{
    public override bool Enabled => base.Enabled && CtrlComp is { Enabled: true };

    protected PlayerCtrlComp PlayerCtrlComp => (PlayerCtrlComp)CtrlComp!;
}
