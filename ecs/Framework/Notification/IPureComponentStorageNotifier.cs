using Tiderun;

namespace Orvex.ZGame.Pure;

/// <summary>The publishers through which all storages of one class announce their changes. The container fills them in.</summary>
public interface IPureComponentStorageNotifier
{
    IPublisher<ZPureWriteDelayEvent> WriteDelayPublisher { get; }
}
