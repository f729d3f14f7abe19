using Zproto;

namespace Orvex.ZGame;

/// <summary>Runs within the write, so that nobody sees the new layer with what belongs to the old one.</summary>
public sealed class PlayerVisualLayerAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrVisualLayerUid)];

    int lastVisualLayerUid_ = -1;

    public override bool IsImmediateExecuteValueChange => true;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => lastVisualLayerUid_ = Host.GetAttr<int>(EAttrType.AttrVisualLayerUid);

    public override void OnAttrChanged()
    {
        var layer = Host.GetAttr<int>(EAttrType.AttrVisualLayerUid);
        if (layer == lastVisualLayerUid_)
            return;
        lastVisualLayerUid_ = layer;
        ZPathFindingMgr.Stop();
        Host.SetAutoRun(false);
        SceneMgr.Instance.OnVisualLayerChanged();
    }
}
