/*
 * Records source and deadly property of damage along with its owner id.
 */
using Zproto;

namespace Orvex.ZGame;

public struct LocalAttrDamageComponent
{
    public EDamageSource Source;
    public EDamageProperty DeadlyProperty;
    public int OwnerId;
}
