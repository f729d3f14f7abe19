namespace ZResource;

/// <summary>
/// Renews the texts of a font whose texture was made anew: once a frame, however often that happened. The first time only makes
/// the font known.
/// </summary>
public sealed class FontTextureRebuildTracker : VeltBehaviour
{
    static FontTextureRebuildTracker? m_Instance;

    readonly List<FontUpdateNode> m_FontUpdateList = [];

    public bool isShowLog;

    /// <summary>Whoever draws texts with glyphs of such a font draws them again.</summary>
    public static event Action<Font>? RebuildForFont;

    protected override void Awake()
    {
        if (m_Instance)
            Destroy(this);
        else
            m_Instance = this;
    }

    protected override void Start() => Font.TextureRebuilt += OnFontTextureRebuilt;

    protected override void OnDestroy() => Font.TextureRebuilt -= OnFontTextureRebuilt;

    internal void OnFontTextureRebuilt(Font font)
    {
        if (m_FontUpdateList.Find(node => node.Font == font) is { } known)
        {
            known.IsOutdated = true;
            return;
        }
        if (isShowLog)
            ZDebug.LogError("[FontTextureRebuildTracker] 初始化监听字体重建的回调 FontName：{0}", font.Name);
        m_FontUpdateList.Add(new(font));
    }

    protected override void LateUpdate()
    {
        try
        {
            foreach (var node in m_FontUpdateList)
                if (node.IsOutdated && node.Font)
                {
                    RebuildForFont?.Invoke(node.Font);
                    node.IsOutdated = false;
                }
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[FontTextureRebuildTracker]");
        }
    }
}
