/*
 * Pairs an emote's id with its time, and announces changes to them.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrEmoteComponent
{
    public int Id;
    public long Time;
}
