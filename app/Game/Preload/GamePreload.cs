using DAraz;
using DAraz.Interface;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>Makes in advance what the first scene shows at once, and keeps the sprites that are always on screen.</summary>
public sealed class GamePreload(IResPreloader resPreloader) : ZSingleton<GamePreload>, ILifecycle, IInitAsync
{
    const int PRELOAD_ROLE_COUNT = 4, PRELOAD_DUMMY_COUNT = 20, PRELOAD_BULLET_COUNT = 20, PRELOAD_TRANSFER_FX_COUNT = 1;
    const string PermanentAtlas = "ui/atlas/permanent", PcSuffix = "_pc";

    static readonly string[] PRELOAD_UI_TMPLET_ARRAY =
    [
        "ui/tmplets/fade/fade_window", "ui/tmplets/loading/loading_window", "ui/tmplets/main/main_main",
        "ui/tmplets/interaction/interaction_sub", "ui/tmplets/interaction/interaction_item_tpl",
    ];

    // Settings change while the game runs; what was asked for is given back all the same.
    readonly List<(string Address, int Count)> preloaded_ = [];

    public void Init() { }

    /// <summary>Waits for nothing: the loader works on while the start goes on.</summary>
    public VeltTask InitAsync()
    {
        Preload("tmplets/ch_f_skeleton", PRELOAD_ROLE_COUNT);
        Preload("tmplets/ch_m_skeleton", PRELOAD_ROLE_COUNT);
        if (!ResourceManager.IsLowMemory)
        {
            Preload("tmplets/ch_dummy", PRELOAD_DUMMY_COUNT);
            Preload("tmplets/ch_bullet", PRELOAD_BULLET_COUNT);
        }
        Preload("effect/character/p_fx_transfer_01", PRELOAD_TRANSFER_FX_COUNT);
        Preload("effect/character/p_fx_transfer_02", PRELOAD_TRANSFER_FX_COUNT);
        foreach (var window in PRELOAD_UI_TMPLET_ARRAY)
            Preload(GameContext.IsPlayInPCMode && ZResLoader.Instance.ExistAsset<Scenode>(window + PcSuffix) ? window + PcSuffix : window, 1);
        if (ZResLoader.Instance.ExistAsset<SpriteAtlas>(PermanentAtlas))
            ZResLoader.Instance.HoldAsset<SpriteAtlas>(PermanentAtlas, ZCancelSource.NeverCancelToken).Forget();
        return VeltTask.Completed;
    }

    public void UnInit()
    {
        if (!ZResLoader.IsCreated || !ZResLoader.Instance.IsInitialized)
            return;
        foreach (var (address, count) in preloaded_)
            resPreloader.ReleasePreloadObject(address, count);
        preloaded_.Clear();
        ZResLoader.Instance.UnHoldAsset(PermanentAtlas);
    }

    void Preload(string address, int count)
    {
        preloaded_.Add((address, count));
        resPreloader.PreloadObject(address, count, ZCancelSource.NeverCancelToken).Forget();
    }
}
