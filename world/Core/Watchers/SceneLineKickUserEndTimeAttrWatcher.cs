using Zproto;

namespace Orvex.ZGame;

/// <summary>The scripts show until when the player may stay on this line of the scene.</summary>
public sealed class SceneLineKickUserEndTimeAttrWatcher : ZAttrWatcher
{
    static readonly uint[] checkAttrIdx_ = [ZAttrCreator.ToIndex(EAttrType.AttrSceneLineKickUserEndTime)];

    protected override uint[] CheckAttrIndex => checkAttrIdx_;

    public override void OnAttrChanged() =>
        CallLuaBridge.SendEvent(LuaEventDefine.SetSceneLineRecycleEndTime, ZWorld.Instance.GetWorldAttr<long>(EAttrType.AttrSceneLineKickUserEndTime), false);
}
