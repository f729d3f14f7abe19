namespace Orvex.ZGame;

/// <summary>Reacts to attributes of one entity.</summary>
public abstract class ZEntityAttrWatcher : ZAttrWatcher
{
    public ZEntity Host { get; private set; } = null!;

    public void SetHost(ZEntity ent) => Host = ent;
}
