/*
 * Turns the fishing attribute from the server into AttrCharFishingComponent, for entities that
 * have that component. The message is parsed, copied field by field and then given back.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How other characters fish.</summary>
[RegisterService]
public sealed class AttrFishingFilter : IAttrFilter
{
    public EAttrType AttrType => EAttrType.AttrFishingData;

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        if (!entity.PureComponents.Has<AttrCharFishingComponent>())
            return;
        var fishing = AttrCreator.ParseMessage<FishingData>(attr);
        // The value is replaced as a whole, so a field not named here falls to its default. The
        // block ends the write before the message is returned.
        using (var writer = AttrComponentUtil.GetWriter<AttrCharFishingComponent>(entity))
            writer.Value = new()
            {
                AreaId = fishing.AreaId, IsGetFish = fishing.IsGetFish, RodId = fishing.RodId, FishId = fishing.FishId,
                Stage = (EPlayerFishingStage)fishing.Stage, FishSize = fishing.Size,
            };
        // Must stay last, because the fields above are read from this message.
        FishingData.Return(ref fishing!);
    }
}
