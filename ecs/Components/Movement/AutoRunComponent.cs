/*
 * Flags automatic running and announces changes, unlike the automatic flow flag.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AutoRunComponent
{
    public bool IsAutoRun;
}
