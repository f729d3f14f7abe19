using DAraz.Interface;

namespace Orvex.Core;

/// <summary>The managers by the parts they play, in the order in which they were registered.</summary>
public sealed partial class GameDrivers
{
    readonly List<ILifecycle> lifeCyclesDrivers_ = new(128);
    readonly List<ISceneLifecycle> sceneLifeCyclesDrivers_ = new(64);
    readonly List<IInitAsync> initAsyncDrivers_ = new(64);
    readonly List<IUpdate> updateDrivers_ = new(48);
    readonly List<IPostUpdate> postUpdateDrivers_ = [];
    readonly List<ILateUpdate> lateUpdateDrivers_ = new(10);
    readonly List<IFixedUpdate> fixedUpdateDrivers_ = new(4);
    readonly List<ILoginLogout> loginLogoutDrivers_ = new(8);
    readonly List<ICharEnterExit> charEnterExitDrivers_ = new(4);

    public IReadOnlyList<IInitAsync> Initializers => initAsyncDrivers_;

    /// <summary>A manager joins the list of every part that it can play.</summary>
    public void Add(object manager)
    {
        Add(initAsyncDrivers_, manager);
        Add(updateDrivers_, manager);
        Add(postUpdateDrivers_, manager);
        Add(lifeCyclesDrivers_, manager);
        Add(lateUpdateDrivers_, manager);
        Add(fixedUpdateDrivers_, manager);
        Add(loginLogoutDrivers_, manager);
        Add(sceneLifeCyclesDrivers_, manager);
        Add(charEnterExitDrivers_, manager);
    }

    static void Add<T>(List<T> drivers, object manager)
    {
        if (manager is T driver)
            drivers.Add(driver);
    }
}
