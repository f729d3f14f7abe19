using Zproto;

namespace Orvex.ZGame;

/// <summary>An attribute to which several owners contribute.</summary>
public interface IMixAttr : IAttr
{
    int Count { get; }

    bool Remove(int index);
}
