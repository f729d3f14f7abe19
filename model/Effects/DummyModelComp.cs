using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How a dummy comes, and how it goes: one effect at a time.</summary>
public sealed class DummyModelComp : ZModelComp
{
    const string Point = "root_point";

    long curEffectUid_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override EEntityType? OnlyFor => EEntityType.EntDummy;

    public void AddEffect(string addr)
    {
        ShowEffects.Remove(ref curEffectUid_);
        curEffectUid_ = Model.PlayLasting(addr, Point);
    }

    protected override void OnLoaded()
    {
        if (!DummyTableBase.Rows.TryGetValue(Model.Host!.GetAttr<int>(EAttrType.AttrId), out var row, false))
            return;
        if (!string.IsNullOrEmpty(row.BirthEffect))
            AddEffect(row.BirthEffect);
        if (!string.IsNullOrEmpty(row.BirthAudio))
            Model.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(row.BirthAudio, false));
    }

    protected override void OnUnload() => ShowEffects.Remove(ref curEffectUid_);
}
