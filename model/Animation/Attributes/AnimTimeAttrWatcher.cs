namespace Orvex.ZGame;

/// <summary>Holds all of a model at a time, or lets it go on.</summary>
public sealed class AnimTimeAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EModelAnimPersistTime);

    public override void OnAttrChanged()
    {
        if (!Model.TryGetAttr<float>(EAttrModelType.EModelAnimPersistTime, out var time))
            return;
        Model.AnimComp?.SetPersistTime(time);
        Model.AnimHeadComp?.SetPersistTime(time);
        Model.AnimHairComp?.SetPersistTime(time);
    }
}
