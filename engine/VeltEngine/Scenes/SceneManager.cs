/*
 * Keeps the loaded scenes and the active one, and changes them in later frames. LoadSceneAsync
 * gets roots from a source and passes them to Load, which waits and then lets Enter adopt them,
 * replace the old scenes in Single mode, wake the new scene and tell the listeners. Unloading on
 * request and replacement both go through Unload. Start has to come first, since it makes the
 * awake launch scene and the awake survivors; Stop destroys what is left.
 */
namespace VeltEngine;

/// <summary>The loaded scenes. Objects that code creates belong to the active one.</summary>
public static class SceneManager
{
    static readonly List<SceneState> Scenes = [];

    public static event Action<Scene, LoadSceneMode>? SceneLoaded;
    public static event Action<Scene>? SceneUnloaded;

    public static Scene ActiveScene => new(ActiveState);

    /// <summary>Where loadable scenes come from.</summary>
    internal static List<SceneSource> Sources { get; } = [];

    internal static SceneState ActiveState { get; private set; } = new("", -1, isAwake: false);

    /// <summary>Holds what outlives its scene.</summary>
    internal static SceneState Survivors { get; private set; } = new("", -1, isAwake: false);

    /// <summary>All scenes with objects that live, survivors last.</summary>
    internal static IEnumerable<SceneState> Loaded => [.. Scenes, Survivors];

    public static bool SetActiveScene(Scene s)
    {
        if (!s.IsLoaded)
            return false;
        ActiveState = s.State!;
        return true;
    }

    /// <summary>An invalid scene when none has the name.</summary>
    public static Scene GetSceneByName(string name) => new(Scenes.Find(s => s.Name == name));

    /// <summary>Null for an unknown name.</summary>
    public static SceneOperation? LoadSceneAsync(string name, LoadSceneMode mode)
    {
        foreach (var source in Sources)
        {
            // The first source that knows the name wins, and later ones are not asked.
            if (source(name) is not { } roots)
                continue;
            var operation = new SceneOperation();
            Load(name, mode, roots, operation).Forget();
            return operation;
        }
        return null;
    }

    /// <summary>Null for a scene that is not loaded.</summary>
    public static SceneOperation? UnloadSceneAsync(Scene s)
    {
        if (!s.IsLoaded || s.State == Survivors)
            return null;
        var operation = new SceneOperation();
        Later().Forget();
        return operation;

        async VeltTask Later()
        {
            await VeltTask.NextFrame(FramePhase.LastEarlyUpdate);
            // The scene may have gone since the request; Unload then does nothing, and the
            // operation still completes.
            Unload(s.State!);
            operation.Complete();
        }
    }

    internal static void Start()
    {
        Survivors = new("survivors", -1, isAwake: true);
        Scenes.Add(ActiveState = new("launch", 0, isAwake: true));
    }

    internal static void Stop()
    {
        // Loaded builds a new collection, so events of dying objects may change Scenes during the
        // loop. SceneUnloaded is not raised here.
        foreach (var scene in Loaded)
            scene.Destroy();
        Scenes.Clear();
        Sources.Clear();
        SceneLoaded = null;
        SceneUnloaded = null;
    }

    static async VeltTask Load(string name, LoadSceneMode mode, VeltTask<Scenode[]> roots, SceneOperation operation)
    {
        // An operation never ends in the frame that started it.
        var started = VeltTask.NextFrame(FramePhase.LastEarlyUpdate);
        try
        {
            var nodes = await roots;
            // Begun before the roots were awaited, so the wait for the next frame overlaps with
            // the loading instead of following it.
            await started;
            // A Cancel that comes after this check no longer has an effect.
            if (operation.IsCancelled)
                Drop(nodes);
            else
                operation.Scene = Enter(name, mode, nodes);
        }
        finally
        {
            // Runs after a failure too, so whoever waits for the operation goes on and finds its
            // Scene invalid.
            operation.Complete();
        }
    }

    static void Drop(Scenode[] nodes)
    {
        foreach (var node in nodes)
            VeltObject.DestroyImmediate(node);
    }

    static Scene Enter(string name, LoadSceneMode mode, Scenode[] nodes)
    {
        var scene = new SceneState(name, -1, isAwake: false);
        foreach (var node in nodes)
            scene.Adopt(node);
        // Copied before the new scene joins the list, so that it is not among those to unload.
        var old = mode == LoadSceneMode.Single ? Scenes.ToArray() : [];
        // Joining, and becoming active, before the old scenes go keeps Unload from finding the
        // list empty and adding a nameless scene.
        Scenes.Add(scene);
        if (mode == LoadSceneMode.Single)
            ActiveState = scene;
        foreach (var gone in old)
            Unload(gone);
        // Only now, so that in Single mode the old objects are destroyed before the new ones wake.
        scene.Wake();
        foreach (var listener in Delegate.EnumerateInvocationList(SceneLoaded))
            Tell(() => listener(new(scene), mode));
        return new(scene);
    }

    static void Unload(SceneState scene)
    {
        if (!Scenes.Remove(scene))
            return;
        scene.Destroy();
        if (ActiveState == scene)
        {
            // Keeps a scene for ActiveState to point to: unloading the only one puts an awake,
            // nameless one in its place.
            if (Scenes.Count == 0)
                Scenes.Add(new("", -1, isAwake: true));
            ActiveState = Scenes[0];
        }
        // Listeners get a handle that is already invalid, since Destroy has marked the scene as
        // gone, but its name can still be read.
        foreach (var listener in Delegate.EnumerateInvocationList(SceneUnloaded))
            Tell(() => listener(new(scene)));
    }

    /// <summary>A listener that fails neither keeps the others from hearing nor a new scene from waking.</summary>
    static void Tell(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }
}
