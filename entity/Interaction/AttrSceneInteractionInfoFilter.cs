/*
 * Parses the server's message about a fixed interaction place and copies its two ids into
 * StaticInteractionInfoComponent. Entities without that component are skipped before anything is
 * parsed.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Which fixed place of the scene a character uses.</summary>
[RegisterService]
public sealed class AttrSceneInteractionInfoFilter : IAttrFilter
{
    public EAttrType AttrType => EAttrType.AttrSceneInteractionInfo;

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        if (!entity.PureComponents.Has<StaticInteractionInfoComponent>())
            return;
        var info = AttrCreator.ParseMessage<SceneInteractionInfo>(attr);
        // A zero ObjId writes nothing, so the last place remains in the component.
        if (info.ObjId != 0)
        {
            using var writer = AttrComponentUtil.GetWriter<StaticInteractionInfoComponent>(entity);
            writer.Value = new() { ObjId = info.ObjId, PosId = info.PosId };
        }
        SceneInteractionInfo.Return(ref info!);
    }
}
