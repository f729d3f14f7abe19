/*
 * Starts the managers in the order of their registration and ends them in reverse, so that a
 * manager shutting down can still use those registered before it. Init logs the first failure and
 * throws it on, so the managers behind it get no Init. UnInit only logs, and goes on to the rest.
 */
using DAraz;

namespace Orvex.Core;

partial class GameDrivers
{
    /// <summary>Without one of them the game cannot start.</summary>
    public void Init()
    {
        foreach (var driver in lifeCyclesDrivers_)
        {
            try
            {
                driver.Init();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
                throw;
            }
        }
    }

    public void UnInit()
    {
        for (var i = lifeCyclesDrivers_.Count - 1; i >= 0; i--)
        {
            try
            {
                lifeCyclesDrivers_[i].UnInit();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
            }
        }
    }
}
