/*
 * Loads an effect from its path and makes it ready to be shown. Load releases the former effect,
 * awaits the new one, places it, and hands it to Prepare, which collects the renderers in
 * particles_ and sets layer and depth. SetEffectGoVisible then starts it if playing_ still holds.
 * Init uses Prepare as well, for an effect that belongs to the view.
 */
using Orvex.Utility;
using Orvex.Utility.Localization;
using ZResource;

namespace Orvex.ZUi;

// Effects come from templates. Languages may have their own.
partial class ZUIEffect
{
    static readonly List<Renderer> found = [];

    const string Templates = "ui/uieffect/tmplet", LocalTemplates = "ui/localizeuieffect/";

    public void CreatEFFGO(string effectPath, Vector3 pos, bool visibale = true)
    {
        // Set before loading, since Load reads playing_ only when the effect is there. Hiding it
        // in the meantime therefore still counts.
        playing_ = visibale;
        Load(effectPath, pos).Forget();
    }

    /// <param name="onCreatEnd">Also called when nothing came of it.</param>
    public void CreatEFFGOWithCallBack(string effectPath, bool visibale, Vector3 pos, Action? onCreatEnd)
    {
        playing_ = visibale;
        LoadAndTell().Forget();

        async VeltTask LoadAndTell()
        {
            // Load catches its own exceptions, so the callback is reached after a failure too.
            await Load(effectPath, pos);
            onCreatEnd?.Invoke();
        }
    }

    public void ReleseEffGo()
    {
        playing_ = false;
        Release();
    }

    static ZResAddress Localized(string path)
    {
        var at = path.IndexOf(Templates, StringComparison.Ordinal);
        if (at < 0)
            return path;
        // With the path ui/uieffect/tmplet/fx/a, the middle part is replaced by
        // ui/localizeuieffect/ and the current language, and /fx/a stays at the end.
        ZResAddress own = string.Concat(path.AsSpan(0, at), LocalTemplates + LocalizationMgr.Instance.GetCurrentLanguageType(), path.AsSpan(at + Templates.Length));
        return ZResLoader.Instance.ExistAsset<Scenode>(own) ? own : path;
    }

    async VeltTask Load(string path, Vector3 place)
    {
        Release();
        try
        {
            loaded.Parent = Transform;
            if (await loaded.Load(Localized(path)) != HeldLoad.Changed || loaded.Value is not { } effect)
                return;
            effect.Transform.LocalPosition = place;
            effect.Transform.LocalRotation = Quaternion.Identity;
            if (scale is { } wanted)
                effect.Transform.LocalScale = wanted;
            Prepare(effect);
            // Must follow Prepare: the Play inside walks particles_, and would begin another load
            // if activeEffGo_ were not set.
            SetEffectGoVisible(playing_);
        }
        catch (Exception e)
        {
            ZDebug.LogError("set effectPath {0} error, {1}", path, e);
        }
    }

    /// <summary>One that belongs to the view itself stays where it is.</summary>
    void Release()
    {
        Forget();
        activeEffGo_ = null;
        loaded.Release();
    }

    /// <summary>
    /// Gives the items back to the pool, where they drop their renderers. It is not the Forget that
    /// is called on tasks.
    /// </summary>
    void Forget()
    {
        foreach (var item in particles_)
            item.Recycle();
        particles_.Clear();
    }

    /// <summary>Also what is hidden gets its place in the order.</summary>
    void Prepare(Scenode effect)
    {
        activeEffGo_ = effect;
        if (!useOriginalLayer_)
            ZLayerUtils.SetLayerRecursive(effect.Transform, ZLayerUtils.LAYER_UI, false);
        // Remembered here so that OnCanvasGroupChanged can tell a real change from a repeated
        // message.
        isCanvasVisible_ = IsCanvasVisible;
        effect.SetActive(isCanvasVisible_ && playing_);
        Forget();
        effect.GetComponentsInChildren(true, found);
        foreach (var renderer in found)
        {
            var item = ZObjectPool<ZParticleItem>.Shared.Rent();
            (item.Renderer, item.Particle, item.Begun) = (renderer, renderer.GetComponent<ParticleSystem>(), Now);
            particles_.Add(item);
        }
        // Comes last, because UpdateDepth returns early while there is no effect or particles_ is
        // empty.
        UpdateDepth(ParentDepth?.Depth ?? 0, true);
    }
}
