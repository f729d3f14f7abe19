/*
 * Turns the throw-move attribute into the entity's ThrowMoveComponent, joining skill id and level
 * into one skill level id. An entity without that component is skipped before parsing.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Who has seized an entity, and with which skill.</summary>
[RegisterService]
public sealed class AttrThrowMoveFilter : IAttrFilter
{
    public EAttrType AttrType => EAttrType.AttrStiffThrowMoveInfo;

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        if (!entity.PureComponents.Has<ThrowMoveComponent>())
            return;
        var info = AttrCreator.ParseMessage<ThrowMoveInfo>(attr);
        using (var writer = AttrComponentUtil.GetWriter<ThrowMoveComponent>(entity))
            writer.Value = new() { TargetUuid = info.TargetUuid, SkillId = ZBattleUtils.GetSkillLevelId(info.SkillId, info.SkillLevel, true), SkillStageId = info.StageId };
        // Returned last, as the message must not be read afterwards.
        ThrowMoveInfo.Return(ref info!);
    }
}
