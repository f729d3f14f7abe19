using DAraz.Timer;
using Quilmet.ZRpc;

namespace Orvex.Utility;

/// <summary>What the server clock needs of the network.</summary>
public interface IServerLink
{
    /// <summary>The same object for the whole run.</summary>
    IServerChannel GetChannel(ChannelType type);

    /// <summary>Driven by the network loop thread.</summary>
    ZTimer LoopTimer { get; }

    /// <summary>Asks the world server for its time, if it can be asked already. The answer goes to <see cref="ZServerTime.UpdateServerTime"/>.</summary>
    void RequestServerTime(long clientMilliseconds);

    /// <summary>Takes a sample of the world connection's delay.</summary>
    void UpdatePing(int delayMs);
}
