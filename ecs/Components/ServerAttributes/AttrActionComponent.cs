/*
 * Keeps the current action, its time and its mount, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrActionComponent
{
    public int Id;
    public string? LongName;
    public long Time;
    public int MountId;
    public int MountSize;
}
