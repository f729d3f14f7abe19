/*
 * Keeps progress through a tunnel: its id, stage, point index and T value.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrTunnelFlyComponent
{
    public int TunnelId;
    public int TunnelMoveStage;
    public int TunnelPointIndex;
    public float TunnelPointT;
}
