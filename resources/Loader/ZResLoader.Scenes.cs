namespace ZResource;

public sealed partial class ZResLoader
{
    const float LongestUnloadWait = 20;

    // In the order in which they were loaded.
    readonly OrderedDictionary<int, Scene> sceneTokenDict_ = [];
    bool prepareSceneLoading_;

    /// <summary>
    /// Loads a scene, one at a time. A single one replaces all others, which stay until it is there; an additive one that is there already is not loaded again,
    /// and one release unloads it for all.
    /// </summary>
    /// <returns>The token by which the scene is released, -1 when it was not loaded.</returns>
    public async VeltTask<int> LoadSceneAsync(string address, uint token, LoadSceneMode loadMode = LoadSceneMode.Single,
        bool activateOnLoad = true, int priority = 0, bool allowFail = false, byte externalFlag = 0)
    {
        while (prepareSceneLoading_)
            await VeltTask.Yield();
        ZCancelSource.EnsureNotCanceled(token);
        prepareSceneLoading_ = true;
        try
        {
            if (loadMode == LoadSceneMode.Single)
                await WaitForUnloading();
            else if (GetOldAdditiveScene(address) is { } loaded)
                return loaded.Token;
            if (ResourceManager.Provider!.ProvideScene(address, loadMode, activateOnLoad, priority, externalFlag) is { } scene)
                return await Load(scene, token);
            if (!allowFail)
                ZDebug.LogError($"[ZResLoader] LoadSceneAsync fail {address}");
            return -1;
        }
        finally
        {
            prepareSceneLoading_ = false;
            ZCancelSource.ReleaseToken(token);
        }
    }

    async VeltTask<int> Load(Scene scene, uint token)
    {
        scene.Acquire();
        while (!scene.IsDone && !ZCancelSource.IsCanceled(token))
        {
            scene.OnUpdate();
            await VeltTask.Yield();
        }
        if (ZCancelSource.IsCanceled(token))
        {
            scene.Release();
            throw ZCancelSource.CancelException;
        }
        if (scene.Status == LoadableStatus.SuccessToLoad)
        {
            if (scene.LoadMode == LoadSceneMode.Single)
                ReleaseReplacedScenes();
            sceneTokenDict_.Add(scene.Token, scene);
            return scene.Token;
        }
        scene.Complete();
        scene.Release();
        return -1;
    }

    /// <summary>The engine has unloaded them itself.</summary>
    void ReleaseReplacedScenes()
    {
        foreach (var scene in sceneTokenDict_.Values)
            scene.Release();
        sceneTokenDict_.Clear();
    }

    /// <summary>A scene that the engine still unloads has to be gone before the next one comes.</summary>
    static async VeltTask WaitForUnloading()
    {
        var deadline = ResourceManager.RealtimeSinceStartup + LongestUnloadWait;
        while (ResourceManager.UnloadSceneAsyncOperations.Count > 0)
        {
            if (ResourceManager.RealtimeSinceStartup > deadline)
            {
                ResourceManager.UnloadSceneAsyncOperations.Clear();
                ZDebug.LogError("[ZResloader] fata error, old scene unload failed...");
            }
            await VeltTask.Yield();
        }
    }

    public void ReleaseScene(int sceneToken)
    {
        if (sceneTokenDict_.Remove(sceneToken, out var scene))
            scene.Release();
    }

    public Scene? GetMainScene(bool allowFailed = false) =>
        Find(static scene => scene.LoadMode == LoadSceneMode.Single, allowFailed ? null : "[ZResLoader] GetMainScene Failed");

    public Scene? GetActiveScene() => FindActive("[ZResLoader] GetActiveScene Failed");

    public string GetMainSceneName() => FindActive("[ZResLoader] GetMainSceneName Failed")?.SceneName ?? "";

    /// <returns>A list that the caller returns.</returns>
    public ZList<Scene> GetAdditiveScene()
    {
        var scenes = ZList<Scene>.Rent();
        foreach (var scene in sceneTokenDict_.Values)
            if (scene.LoadMode == LoadSceneMode.Additive)
                scenes.Add(scene);
        return scenes;
    }

    Scene? GetOldAdditiveScene(string address)
    {
        var hash = ResourceManager.GetAddressRealHash(address);
        return Find(scene => scene.Hash == hash, null);
    }

    Scene? FindActive(string error) => Find(static scene => scene.RawScene == SceneManager.ActiveScene, error);

    Scene? Find(Func<Scene, bool> fits, string? error)
    {
        foreach (var scene in sceneTokenDict_.Values)
            if (fits(scene))
                return scene;
        if (error != null)
            ZDebug.LogError(error);
        return null;
    }
}
