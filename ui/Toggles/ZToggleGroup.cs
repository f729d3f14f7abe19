/*
 * Fills a toggle group with toggles made at run time from one template, and gives them back again.
 * Init rents two lists, one for the toggles and one for the instances they came with;
 * AsyncSetCount fills them through AddToggle, one instance after the other, and ClearAll empties
 * them. Calls that overlap queue up on calls_ and ended_ and use the same cancel source. UnInit
 * clears before it returns the lists, and Init may run again after it.
 */
using Orvex.Utility;
using VeltEngine.UI;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Toggles of which one is on. It can make them from a template.</summary>
public sealed class ZToggleGroup : ToggleGroup, IWidget
{
    public const string DEFAULT_NAME = "ZTogGroup";
    public const string SHORT_NAME = "TogGroup";

    /// <summary>The template of the toggles.</summary>
    public string assetAddress = "";

    bool initDirty_;
    ZCancelSource? cancelSource_;
    ZList<ZToggle>? instanceItems_;
    ZList<Scenode>? instanceItemsGo_;

    /// <summary>Calls add their toggles one after the other: how many there were, and how many have ended.</summary>
    int calls_, ended_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        instanceItems_ = ZList<ZToggle>.Rent();
        instanceItemsGo_ = ZList<Scenode>.Rent();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        ZList<ZToggle>.Return(ref instanceItems_);
        ZList<Scenode>.Return(ref instanceItemsGo_);
    }

    public void ClearAll()
    {
        ZCancelSource.Return(ref cancelSource_);
        if (instanceItems_ == null)
            return;
        // Toggles are reset before their instances are released, because UnInit works on the live
        // object; one that is already destroyed is skipped.
        foreach (var toggle in instanceItems_)
            if (toggle)
                toggle.UnInit();
        instanceItems_.Clear();
        for (var i = 0; i < instanceItemsGo_!.Count; i++)
        {
            var instance = (Scenode?)instanceItemsGo_[i];
            ZResLoader.Instance.ReleaseInstance(ref instance);
        }
        instanceItemsGo_.Clear();
    }

    /// <inheritdoc cref="AsyncSetCount"/>
    public void SetCount(int newCount, Action? callback = null, Action<Exception>? onException = null) => AsyncSetCount(newCount).Deliver(callback, onException);

    /// <summary>Adds so many toggles to those that are there.</summary>
    public async VeltTask AsyncSetCount(int newCount)
    {
        // Starting from zero, three calls get the turns 0, 1 and 2, and the last one yields until
        // ended_ is 2.
        var turn = calls_++;
        try
        {
            // The source is rented here even when there is nothing to wait for, since AddToggle
            // relies on it.
            for (var source = cancelSource_ ??= ZCancelSource.Rent(); turn != ended_;)
                await ZTaskUtils.Yield(source.CreateToken());
            for (var i = 0; i < newCount; i++)
                await AddToggle();
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            // A failure gives up the rest of this call's toggles, keeps those already added and is
            // not passed on to the awaiting caller; a cancellation is.
            ZDebug.LogError(e.Message);
        }
        finally
        {
            // Counted after a failure or a cancellation too, or later calls would wait for their
            // turn for ever.
            ended_++;
        }
    }

    /// <returns>Null when there is none.</returns>
    public ZToggle? GetInstanceToggles(int index) => (uint)index < (uint)(instanceItems_?.Count ?? 0) ? instanceItems_![index] : null;

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    async VeltTask AddToggle()
    {
        var instance = await ZResLoader.Instance.CreateInstanceAsync(assetAddress, cancelSource_!.CreateToken())
            ?? throw new InvalidOperationException($"{assetAddress} is missing.");
        try
        {
            instance.SetParent(Transform, worldPositionStays: false);
            var toggle = instance.GetComponentInChildren<ZToggle>(true) ?? throw new InvalidOperationException($"{assetAddress} has no toggle.");
            // Set before Init, which remembers the group it finds and would otherwise bring back
            // an earlier one.
            toggle.Group = this;
            toggle.Init();
            instanceItems_!.Add(toggle);
            instanceItemsGo_!.Add(instance);
        }
        catch
        {
            // Until the instance is in instanceItemsGo_, ClearAll cannot release it.
            ZResLoader.Instance.ReleaseInstance(ref instance!);
            throw;
        }
    }
}
