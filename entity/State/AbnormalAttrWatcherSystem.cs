using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A character that cannot act does not stand as if in battle.</summary>
[RegisterService]
public sealed class AbnormalAttrWatcherSystem : ZSystemBase
{
    public AbnormalAttrWatcherSystem(IPureEntityQuery<AbnormalComponent> query) =>
        query.Subscribe<PureComponentChangedEvent<AbnormalComponent>>(static change =>
        {
            if (change.Aspect.Entity is ZEntity { EntType: EEntityType.EntChar } entity && entity.HasAbnormalBuff(EBuffAbnormalType.EAbnormalA))
                entity.SetLocalAttrInBattleShow(false);
        }).DisposeWith(this);
}
