/*
 * Message that pairs what is said with its speaker; Default names no speaker.
 */
using Orvex.ZGame.DI;

namespace Orvex.ZGame;

/// <summary>Somebody says something.</summary>
[RegisterMessageBroker]
public record struct OnHudTalkEvent(ZEntity? Target, OnHudTalkData TalkData)
{
    public static readonly OnHudTalkEvent Default = new(null, OnHudTalkData.Default);
}
