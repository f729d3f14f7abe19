using Zproto;

namespace Orvex.ZGame;

/// <summary>Stands still. The dead go down when the blow is over.</summary>
public sealed class ZStateStiffBeHitComp : ZStateStiffBaseComp
{
    protected override void DoStiffing(float deltaTime)
    {
        Context.SetSpeedMove(0, Vector3.Zero, 0, true);
        if (IsDead && stiffDuration_ > motion_.Time)
            switchStiffStage(EStiffStage.StiffEnd, false);
    }
}
