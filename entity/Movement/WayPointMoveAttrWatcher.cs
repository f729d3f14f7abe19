namespace Orvex.ZGame;

/// <summary>Lets the player's model walk differently along way points.</summary>
public sealed class WayPointMoveAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.EIsWayPointMove)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged() => Host.Model?.SetAttrUseWayPointMoveAnim(Host.GetAttr<bool>(EAttrLocalType.EIsWayPointMove));
}
