using Orvex.ZGame;
using Zproto;

namespace Orvex;

static class SceneAttributes
{
    /// <summary>Takes over what the server says about the scene and returns its number.</summary>
    public static int Read(EnterSceneInfo info)
    {
        var world = ZWorld.Instance;
        world.ResetSceneAttrs();
        world.ParseAttrProto(info.SceneAttrs);
        world.ParseVisualLayerProto(info.SubsceneAttrs, true);
        CallLuaBridge.SendEvent(LuaEventDefine.SetSceneLineRecycleEndTime, world.GetWorldAttr<long>(EAttrType.AttrSceneLineKickUserEndTime), true);
        return world.GetWorldAttr<int>(EAttrType.AttrSceneBasicId);
    }
}
