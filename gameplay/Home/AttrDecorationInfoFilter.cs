/*
 * Reads a house's decoration into its component and passes it to the renderer. An entity without
 * the component is skipped, and the renderer hears nothing.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How a house is lit and painted.</summary>
[RegisterService]
public sealed class AttrDecorationInfoFilter : IAttrFilter
{
    public EAttrType AttrType => EAttrType.DecorationInfo;

    public void ParseProto(ZPureEntity entity, Attr attr)
    {
        if (!entity.PureComponents.Has<AttrDecorationInfoComponent>())
            return;
        using var writer = AttrComponentUtil.GetWriter<AttrDecorationInfoComponent>(entity);
        // The old message goes back before its field is overwritten and the reference lost. The
        // renderer receives the very instance the component keeps.
        HomelandDecorationInfo.Return(ref writer.Value.Value);
        writer.Value.Value = AttrCreator.ParseMessage<HomelandDecorationInfo>(attr);
        HouseRenderMgr.Instance.UpdateHomelandDecorationInfo(writer.Value.Value);
    }
}
