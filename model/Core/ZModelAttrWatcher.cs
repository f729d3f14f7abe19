namespace Orvex.ZGame;

/// <summary>Turns attributes of a model into work of its components.</summary>
public abstract class ZModelAttrWatcher : ZAttrWatcher
{
    public ZModel Model { get; private set; } = null!;

    public void SetHost(ZModel model) => Model = model;
}
