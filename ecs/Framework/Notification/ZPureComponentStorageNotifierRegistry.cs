namespace Orvex.ZGame.Pure;

/// <summary>The notifier of a storage class, set when the game scope has been built.</summary>
public static class ZPureComponentStorageNotifierRegistry<T> where T : ZPureComponentStorage
{
    public static IPureComponentStorageNotifier? Notifier { get; set; }
}
