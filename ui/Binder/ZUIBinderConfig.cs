/*
 * Keeps binder entries in an asset, from which ZUIBinder.AddBinderTemp fills a binder.
 */
namespace Orvex.ZUi;

public sealed class ZUIBinderConfig : DataAsset
{
    public List<BinderConfigInfo> UIBinderList = [];
}
