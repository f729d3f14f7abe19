using Orvex.ZGame;
using Orvex.ZGame.DI;

namespace Orvex;

/// <summary>
/// What scripts call of the system. Whatever takes time starts here, returns at once and calls back
/// (<see cref="ScriptTasks"/>). One file for each subject.
/// </summary>
public static partial class LuaAsyncBridge
{
    static PlayerEnt? Player => Find<IPlayerEntityService>()?.PlayerEntity;

    /// <summary>A part of the running game, or null while there is none.</summary>
    static T? Find<T>() where T : class => DIScopeManager.Instance.Resolve<IServiceProvider>()?.GetService(typeof(T)) as T;
}
