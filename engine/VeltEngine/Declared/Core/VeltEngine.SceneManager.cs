/*
 * Static surface for loading, unloading, finding and activating scenes.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class SceneManager
{
    /// <summary>
    /// The result is nullable, so check it before waiting on the operation.
    /// </summary>
    public static SceneOperation? LoadSceneAsync(string name, LoadSceneMode mode) => throw null!;
    public static SceneOperation? UnloadSceneAsync(Scene s) => throw null!;
    public static Scene ActiveScene => throw null!;
    /// <summary>
    /// The bool lets callers see whether the switch was accepted.
    /// </summary>
    public static bool SetActiveScene(Scene s) => throw null!;
    public static Scene GetSceneByName(string name) => throw null!;
    public static event Action<Scene, LoadSceneMode>? SceneLoaded { add { } remove { } }
    public static event Action<Scene>? SceneUnloaded { add { } remove { } }
}
