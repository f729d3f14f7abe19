/*
 * Holds one foot flag as a bool, marked NotifyChanged.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct LocalAttrFootFlagComponent
{
    public bool FootFlag;
}
