/*
 * Hands each stage of a pass's life on to the passes in its sub passes, in list order. OnConfigure
 * asks the children that take part, and the isConfigureSuccess of each child then decides whether
 * OnSetup and Execute reach it. Cleanup, disposal and search go to the children without that test.
 * Slots of the lists may be null, so each loop allows for it.
 */
namespace Halvor.Rendering;

/// <summary>Passes that stand together in a list. Devices that keep a picture on their chip between passes are not among ours, so they simply run in their order.</summary>
public abstract class PassGroup<T> : ZScriptableRendererPassSingleton<T> where T : PassGroup<T>
{
    [SerializeField] List<ZRendererSubPass> m_SubPasses = [];

    public List<ZRendererSubPass> SubPasses => m_SubPasses;
    public override bool isGroup => true;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer)
    {
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                if (TakesPart(pass))
                    pass!.Configure(ref cullingParameters, ref cameraData, renderer);
        // One sub pass is enough for the group to run, even if no child could be configured, since
        // each child is tested again later.
        return m_SubPasses.Count > 0;
    }

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                if (pass is { isConfigureSuccess: true })
                    pass.SetUp(cmd, ref renderingData, renderer);
    }

    public override void Execute(ref RenderContext context, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The camera's type is asked only here, so a child can be set up and still not run for
        // this camera.
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                if (pass is { isConfigureSuccess: true } && pass.Supports(renderingData.cameraData.cameraType))
                    pass.Run(context, ref renderingData, renderer);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // Children that were not configured are called too and must check for themselves, as
        // ZHomeOutlinePass.OnCleanup does.
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                pass?.CleanUp(cmd, ref renderingData, renderer);
    }

    public override void OnDispose()
    {
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                pass?.Dispose();
    }

    internal override ZScriptableRendererPass? Find(Type type)
    {
        // The group itself goes before its children. A child that is a group searches its own
        // children in the same call, and the first match in list order wins.
        if (base.Find(type) is { } self)
            return self;
        foreach (var group in m_SubPasses)
            foreach (var pass in group.RendererPassList)
                if (pass?.Find(type) is { } found)
                    return found;
        return null;
    }

    /// <summary>
    /// Null fails the pattern as well, which is why OnConfigure may use the pass without a further
    /// test.
    /// </summary>
    static bool TakesPart(ZScriptableRendererPass? pass) => pass is { editorOnly: false, supportGameView: true };
}
