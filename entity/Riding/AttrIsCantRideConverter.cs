/*
 * Passes a change of the attribute on to Lua, for PlayerEnt only.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

partial class AttrIsCantRideConverter
{
    protected override void OnAttrChange(ZPureEntity entity)
    {
        if (entity is PlayerEnt)
            CallLuaBridge.DispatchEvent("OnAttrIsCantRideChange");
    }
}
