namespace Orvex.ZGame;

/// <summary>Who leads somebody by the hand needs more room; who is led takes his steps after all others.</summary>
public sealed class MultActionStateWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrLocalType.EMultiActionState)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var state = (EMultActionState)Host.GetAttr<int>(EAttrLocalType.EMultiActionState);
        Host.IsAfterUpdate = state == EMultActionState.BeInvited;
        if (!Host.IsPlayer)
            return;
        if (state != EMultActionState.Null)
            Host.SetAttr(EAttrLocalType.EAutoBattleSwitch, false);
        Host.GetComponent<SimulateHandInHandComp>()?.SyncPlayerRadius();
    }
}
