using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands still, until the server says otherwise. The dead go down when the blow is over.</summary>
public sealed class CtrlStiffBeHitComp : CtrlStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        if (IsDead && stiffDuration_ > motion_.Time)
            switchStiffStage(EStiffStage.StiffEnd);
    }
}
