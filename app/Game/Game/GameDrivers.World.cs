/*
 * Passes login, character and scene events on to the managers that take part in them, in the order
 * of registration, for leaving as well as for entering. Each method walks one list with
 * List.ForEach and catches nothing, so an exception reaches the caller. ForEach also throws when
 * the list changes under it, so a driver must not add another of its kind from within these calls.
 */
namespace Orvex.Core;

// The first that fails ends the walk: whoever asked for the change has to know that it is incomplete.
partial class GameDrivers
{
    public void OnLogin() => loginLogoutDrivers_.ForEach(driver => driver.OnLogin());

    public void OnLogout() => loginLogoutDrivers_.ForEach(driver => driver.OnLogout());

    public void OnCharEnter() => charEnterExitDrivers_.ForEach(driver => driver.OnCharEnter());

    public void OnCharExit() => charEnterExitDrivers_.ForEach(driver => driver.OnCharExit());

    public void OnLeaveScene() => sceneLifeCyclesDrivers_.ForEach(driver => driver.OnLeaveScene());

    public void OnClientEnterScene(int sceneId) => sceneLifeCyclesDrivers_.ForEach(driver => driver.OnClientEnterScene(sceneId));

    public void OnEnterScene(int sceneId) => sceneLifeCyclesDrivers_.ForEach(driver => driver.OnEnterScene(sceneId));

    public void OnAfterEnterScene(int sceneId) => sceneLifeCyclesDrivers_.ForEach(driver => driver.OnAfterEnterScene(sceneId));

    public void OnEndSwitchScene() => sceneLifeCyclesDrivers_.ForEach(driver => driver.OnEndSwitchScene());
}
