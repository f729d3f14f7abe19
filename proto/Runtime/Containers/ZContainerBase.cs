using DAraz.ZWatcher;
using Orvex.Utility;

namespace Zproto;

/// <summary>Applies the servers' deltas to one type of message and tells its watchers.</summary>
public interface ZContainerBase
{
    /// <summary>Queues what every watched member holds. Without a node nobody watches, and nothing happens.</summary>
    void Init(WatcherTree.Node? node, WatcherCommandBuffer commands);

    /// <summary>Reads the changes of one object into the data and queues them for the watchers.</summary>
    void MergeData(ref ZBlobReader br, WatcherTree.Node? node, WatcherCommandBuffer commands);
}
