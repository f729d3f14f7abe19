/*
 * Fills a Held place with assets from ZResLoader; the base class gives the old one back when a
 * successor arrives or on Release.
 */
namespace ZResource;

/// <inheritdoc/>
public sealed class HeldAsset<T>(int priority = 0) : Held<T> where T : VeltObject
{
    private protected override VeltTask<T?> Fetch(ZResAddress address, uint token, bool allowFail) =>
        ZResLoader.Instance.LoadAssetAsync<T>(address, token, priority, allowFail);

    private protected override void GiveBack(ref T? value) => ZResLoader.Instance.ReleaseAsset(ref value);
}
