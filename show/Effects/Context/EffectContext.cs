/*
 * Gathers the settings of one effect from several pooled parts and manages their lives. Rent takes
 * a context from the pool, where OnRent provides the six parts that are needed throughout, then
 * sets address, type and loop option. Parts for lines, sounds and warnings come only on demand.
 * OnRecycle tells the listener first and then gives the parts back, after which the forwarding
 * properties must not be used. What the asset says is looked up on first reading and kept until
 * the address changes.
 */
using DAraz.Pool;
using Orvex.ZEffect;
using ZResource;

namespace Orvex.ZGame;

/// <summary>
/// How one effect is to be played. Whoever wants to show one rents it, fills it in and hands it to <see cref="ZEffectManager"/>, which
/// owns it from then on. Its number is known from the start, so that the effect can be found again.
/// </summary>
public sealed partial class EffectContext : IObjPooled
{
    BasicDataComp? basicDataComp_;
    TransformDataComp? transformDataComp_;
    BindingDataComp? bindingDataComp_;
    LifeCycleDataComp? lifeCycleDataComp_;
    LineRendererDataComp? lineRendererDataComp_;
    /// <summary>
    /// Stays null until it is wanted, so a null here is normal; OnRent does not fill it.
    /// </summary>
    SoundDataComp? soundDataComp_;
    WarningDataComp? warningDataComp_;
    RendererDataComp? rendererDataComp_;
    OtherDataComp? otherDataComp_;
    EffectAssetConfigDataRuntime assetConfigData_;
    /// <summary>
    /// True once the lookup was tried, whether or not it found anything.
    /// </summary>
    bool hasInitAssetConfigData_;
    EEffectType effectType_;

    public static EffectContext Rent(ZResAddress addr, EEffectType type, EShowInfoType showInfoType) =>
        Rent(ResourceManager.GetAddressRealHash(addr), type, showInfoType);

    /// <param name="showInfoType">Effects of hits must not go on for ever.</param>
    public static EffectContext Rent(uint addr, EEffectType type, EShowInfoType showInfoType)
    {
        var context = ZObjectPool<EffectContext>.Shared.Rent();
        context.Addr = addr;
        context.Type = type;
        // Added to the options already there, for each kind of show except EAttack.
        if (showInfoType != EShowInfoType.EAttack)
            context.CheckOption |= EEffectCheckOption.ECantLoop;
        return context;
    }

    public static void Return(ref EffectContext? value) => ZObjectPool<EffectContext>.Shared.Return(ref value);

    public EEffectType Type
    {
        get => effectType_;
        set
        {
            effectType_ = value;
            // Changing to one of these types drops the extra parts of the former one. From Line to
            // Warning, the line part goes back and a warning part is taken. Other types leave the
            // extra parts as they are.
            if (value is EEffectType.Normal or EEffectType.Line or EEffectType.Warning)
            {
                GiveBack(ref lineRendererDataComp_);
                GiveBack(ref warningDataComp_);
            }
            if (value == EEffectType.Line)
                _ = LineRendererData;
            else if (value == EEffectType.Warning)
                _ = WarningData;
        }
    }

    /// <summary>What its asset says of itself.</summary>
    public EffectAssetConfigDataRuntime AssetConfigData
    {
        get
        {
            if (!hasInitAssetConfigData_)
            {
                // Set before the lookup, so that an asset without data is not searched for at each
                // reading; what the failed lookup left is returned from then on.
                hasInitAssetConfigData_ = true;
                ZEffectManager.Instance.TryGetEffectAssetConfigData(Addr, out assetConfigData_);
            }
            return assetConfigData_;
        }
    }

    public void ChangeAddr(ZResAddress addr)
    {
        Addr = ResourceManager.GetAddressRealHash(addr);
        // Without this the data of the former asset would go on being served for the new address.
        hasInitAssetConfigData_ = false;
    }

    public void OnRent()
    {
        hasInitAssetConfigData_ = false;
        basicDataComp_ = Take<BasicDataComp>();
        transformDataComp_ = Take<TransformDataComp>();
        bindingDataComp_ = Take<BindingDataComp>();
        lifeCycleDataComp_ = Take<LifeCycleDataComp>();
        rendererDataComp_ = Take<RendererDataComp>();
        otherDataComp_ = Take<OtherDataComp>();
    }

    public void OnRecycle()
    {
        // Comes before the parts go back, so that a listener who looks at this context still finds
        // it whole. Guard keeps an exception in it from skipping the returns below.
        Guard(OnDestroy, Uid);
        GiveBack(ref otherDataComp_);
        GiveBack(ref rendererDataComp_);
        // This part and the next two are taken on demand and may be null here.
        GiveBack(ref soundDataComp_);
        GiveBack(ref warningDataComp_);
        GiveBack(ref lineRendererDataComp_);
        GiveBack(ref lifeCycleDataComp_);
        GiveBack(ref bindingDataComp_);
        GiveBack(ref transformDataComp_);
        GiveBack(ref basicDataComp_);
        hasInitAssetConfigData_ = false;
    }

    public void Recycle() => ZObjectPool<EffectContext>.Shared.Recycle(this);

    /// <summary>Somebody else's mistake must not stop what calls them.</summary>
    internal static void Guard(Action<long>? callback, long uid)
    {
        try
        {
            // A null callback is passed over; an exception is logged and goes no further.
            callback?.Invoke(uid);
        }
        catch (Exception e)
        {
            DAraz.ZDebug.LogError(e, e.Message);
        }
    }

    static T Take<T>() where T : class, IObjPooled => ZObjectPool<T>.Shared.Rent();

    static void GiveBack<T>(ref T? part) where T : class, IObjPooled => ZObjectPool<T>.Shared.Return(ref part);
}
