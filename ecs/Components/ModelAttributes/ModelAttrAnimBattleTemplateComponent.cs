/*
 * Names the battle animation template and its fade address, with change notification.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ModelAttrAnimBattleTemplateComponent
{
    public string? Addr;
    public string? FadeAddr;
}
