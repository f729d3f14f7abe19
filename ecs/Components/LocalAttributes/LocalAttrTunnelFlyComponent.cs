/*
 * Locates an entity on a tunnel flight by tunnel id, stage, point index and T value, and holds its
 * speed.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrTunnelFlyComponent
{
    public int TunnelId;
    public ETunnelMoveStage TunnelMoveStage;
    public int TunnelPointIndex;
    public float TunnelPointT;
    public float TunnelFlySpeed;
}
