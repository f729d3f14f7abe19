/*
 * Turns a ride stage into the one matching call on a state, with ERideNone arriving as OnRideEnd;
 * any other value calls nothing.
 */
using Zproto;

namespace Orvex.ZGame;

static class RideLifecycle
{
    public static void Tell(this IRideLifecycle state, ERideStage stage)
    {
        switch (stage)
        {
            case ERideStage.ERideUp:
                state.OnRideUp();
                break;
            case ERideStage.ERiding:
                state.OnRiding();
                break;
            case ERideStage.ERideDown:
                state.OnRideDown();
                break;
            case ERideStage.ERideNone:
                state.OnRideEnd();
                break;
        }
    }
}
