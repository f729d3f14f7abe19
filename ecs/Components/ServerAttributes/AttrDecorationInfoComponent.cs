using Zproto;

namespace Orvex.ZGame;

/// <summary>No storage holds it: its attribute is read and dropped.</summary>
public struct AttrDecorationInfoComponent
{
    public HomelandDecorationInfo? Value;
}
