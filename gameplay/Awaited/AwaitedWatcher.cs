namespace Orvex.ZGame;

/// <summary>A watcher that keeps its place among the others until it is built.</summary>
public abstract class AwaitedWatcher : ZEntityAttrWatcher
{
    protected override uint[] CheckAttrIndex => [];

    public override void OnAttrChanged() { }
}
