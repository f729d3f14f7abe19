using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Clips that are kept ready, so that nobody has to wait for them.</summary>
interface IHeldClips
{
    /// <summary>Lets go of those that were held. An empty list changes nothing.</summary>
    VeltTask Load(IEnumerable<string?>? names);

    /// <summary>Those that are still loading are wanted no more.</summary>
    void Cancel();

    void Clear();
}
