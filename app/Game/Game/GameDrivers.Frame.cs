/*
 * Gives the managers their turn in each phase of a frame. Every phase method hands its own list, a
 * static lambda and the time step to Walk, so no closure has to be made in a frame. Walk calls the
 * drivers in the order of the list and logs an exception before it goes on.
 */
using DAraz;

namespace Orvex.Core;

partial class GameDrivers
{
    public void Update(float deltaTime) => Walk(updateDrivers_, static (driver, delta) => driver.Update(delta), deltaTime);

    public void PostUpdate(float deltaTime) => Walk(postUpdateDrivers_, static (driver, delta) => driver.PostUpdate(delta), deltaTime);

    public void LateUpdate(float deltaTime) => Walk(lateUpdateDrivers_, static (driver, delta) => driver.LateUpdate(delta), deltaTime);

    public void FixedUpdate(float deltaTime) => Walk(fixedUpdateDrivers_, static (driver, delta) => driver.FixedUpdate(delta), deltaTime);

    /// <summary>One that fails keeps the others from nothing. Those added meanwhile have their first turn in the next walk.</summary>
    static void Walk<T>(List<T> drivers, Action<T, float> call, float deltaTime)
    {
        // An index loop, since foreach over a List throws once a driver adds to it.
        for (int i = 0, count = drivers.Count; i < count; i++)
        {
            try
            {
                call(drivers[i], deltaTime);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, e.Message);
            }
        }
    }
}
