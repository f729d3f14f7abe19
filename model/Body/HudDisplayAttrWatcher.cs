using Tiderun;

namespace Orvex.ZGame;

/// <summary>Somebody hid the name above the model, or shows it again.</summary>
public sealed class HudDisplayAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EAttrModelType.EHudDisPlayValue);

    public override void OnAttrChanged()
    {
        if (Model.Host is { } host)
            GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(host));
    }
}
