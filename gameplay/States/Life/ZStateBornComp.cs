/*
 * Plays the birth animation for monsters, then calls Born on the host whatever its type.
 */
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

public sealed class ZStateBornComp : ZStateComponent
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        if (Host.EntType == EEntityType.EntMonster)
            Play(EAnimBase.EBorn);
        Host.Born();
    }
}
