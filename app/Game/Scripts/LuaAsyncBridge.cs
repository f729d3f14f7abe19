using Orvex.ZGame;
using Orvex.ZGame.DI;
using VeltEngine;

namespace Orvex;

/// <summary>
/// What scripts call of the system. Whatever takes time starts here, returns at once and calls back
/// (<see cref="ScriptTasks"/>). One file for each subject.
/// </summary>
public static partial class LuaAsyncBridge
{
    /// <summary>Null between scenes and before the first.</summary>
    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    /// <summary>A part of the running game, or null while there is none.</summary>
    static T? Find<T>() where T : class => DIScopeManager.Instance.Resolve<IServiceProvider>()?.GetService(typeof(T)) as T;

    /// <summary>Starts work of a part of the game. Where there is none, the script hears of it as of any failure.</summary>
    static VeltTask<TResult> Start<T, TResult>(Func<T, VeltTask<TResult>> start) where T : class =>
        Find<T>() is { } system ? start(system) : VeltTask<TResult>.FromException(new NotSupportedException($"there is no {typeof(T).Name}"));
}
