using Zproto;

namespace Zservice;

/// <summary>Shows the lights and materials of the home that the player is in.</summary>
public interface IHomeDecoration
{
    void UpdateHomelandDecorationInfo(HomelandDecorationInfo? info);
}
