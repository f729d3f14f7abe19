using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Halcyra;

namespace Orvex.SDK.Halcyra;

/// <summary>The publisher's channel services, for scripts: links that wake the game, groups, reviews and limits for minors.</summary>
public static partial class ZHalcyra
{
    public const string WAKEUP_CAPABILITY = "HALCYRA_WAKEUP", ANTI_ADDICTION_CAPABILITY = "AntiAddiction", CHANNEL_CAPABILITY = "HALCYRA_CHANNEL";

    static IAwakable<WakeUpEventArgs>? _wakePlugin;
    static Action<WakeUpEventArgs>? _wakeUpHandelr;
    static bool _isSubscribeOnWakeUp, isSubscriptedOnRealNameEvent;
    static Action? onRealNameResult;

    /// <summary>Only the publisher's plugin knows it: nobody asks for what scripts write here.</summary>
    public static string? InstallChannel
    {
        get => (Plugins.GetPlugin(CHANNEL_CAPABILITY) as IChannel)?.InstallChannel;
        set { }
    }

    /// <summary>This edition has none.</summary>
    public static string? InstallChannelEncryption => null;

    static IAwakable<WakeUpEventArgs>? WakePlugin => _wakePlugin ??= (IAwakable<WakeUpEventArgs>?)Plugins.GetPlugin(WAKEUP_CAPABILITY);

    public static WakeUpEventArgs? GetLastWakeUpData() => Find("GetLastWakeUpData")?.LastWakeUpdateData;

    public static void CleanLastWakeUpData() => Find("GetLastWakeUpData")?.LastWakeUpdateData = null;

    /// <summary>Only the latest handler hears of it.</summary>
    public static void RegistOnWakeUpHandler(Action<WakeUpEventArgs>? handler)
    {
        if (handler == null || Find("RegistOnWakeUpHandler") is not { } plugin)
            return;
        if (!_isSubscribeOnWakeUp)
            plugin.OnWakeUp += OnWakeUp;
        _isSubscribeOnWakeUp = true;
        _wakeUpHandelr = handler;
    }

    public static void CleanOnWakeUpHandler()
    {
        if (WakePlugin is not { } plugin)
            return;
        plugin.OnWakeUp -= OnWakeUp;
        (_isSubscribeOnWakeUp, _wakeUpHandelr) = (false, null);
    }

    public static void Review() => ZReview.Review();

    /// <param name="onRealNameResult">Runs once, unless another page is opened before.</param>
    public static void OpenAntiAddictionPage(string json, Action? onRealNameResult)
    {
        if ((IAntiAddiction?)Plugins.GetPlugin(ANTI_ADDICTION_CAPABILITY) is not { } plugin)
        {
            ZDebug.LogError("[ZWebView]OpenAntiAddictionPage - Plugin is null");
            isSubscriptedOnRealNameEvent = false;
            return;
        }
        if (!isSubscriptedOnRealNameEvent)
            plugin.OnRealNameResult += OnRealNameResult;
        isSubscriptedOnRealNameEvent = true;
        ZHalcyra.onRealNameResult = onRealNameResult;
        plugin.OpenAntiAddictionPage(json);
    }

    static IAwakable<WakeUpEventArgs>? Find(string step)
    {
        if (WakePlugin == null)
            ZDebug.LogError($"[ZHalcyra]{step} - Plugin is null");
        return WakePlugin;
    }

    static void OnWakeUp(object? sender, WakeUpEventArgs e) => _wakeUpHandelr?.Invoke(e);

    static void OnRealNameResult(object? sender, bool isKnown)
    {
        var callback = onRealNameResult;
        onRealNameResult = null;
        callback?.Invoke();
    }
}
