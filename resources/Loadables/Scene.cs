namespace ZResource;

/// <summary>A scene that is loaded, or being loaded. Its one reference belongs to the loader's table of scenes.</summary>
public abstract class Scene : Loadable
{
    static int LoadingSceneTokenGen;

    protected SceneOperation? Op { get; set; }

    /// <summary>Last part of the address.</summary>
    public string SceneName { get; private set; } = "";

    public VeltEngine.Scene RawScene { get; protected set; }

    /// <summary>By which callers release the scene.</summary>
    public int Token { get; private set; }

    public bool ActivateOnLoad { get; private set; }
    public LoadSceneMode LoadMode { get; private set; }

    /// <summary>Kept for whoever asked for the scene.</summary>
    public byte AdditionalFlag { get; private set; }

    public void Init(in ResourceLocation location, LoadSceneMode loadMode, bool activateOnLoad, int priority, byte externalFlag)
    {
        (Hash, DepHash) = (location.Hash, location.DepHash);
        SceneName = Path.GetFileNameWithoutExtension(location.InternalId) ?? "";
        (LoadMode, ActivateOnLoad, BasePriority, AdditionalFlag) = (loadMode, activateOnLoad, priority, externalFlag);
        Token = ++LoadingSceneTokenGen;
    }

    internal override void Interrupt() { }

    protected override void OnUsed() { }

    protected override void OnUnused() => Unload();

    protected override void OnUnload()
    {
        // It may have come since somebody looked last.
        if (Op != null && SceneManager.UnloadSceneAsync(Op.Scene) is { } unloading)
            ResourceManager.UnloadSceneAsyncOperations.Add(unloading);
        Recycle();
    }

    protected override void Clear()
    {
        base.Clear();
        (SceneName, Op, RawScene, Token) = ("", null, default, 0);
        (ActivateOnLoad, LoadMode, AdditionalFlag) = (false, default, 0);
    }
}
