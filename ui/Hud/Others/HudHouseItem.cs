/*
 * Draws an icon for a state of farmland and, for four of the states, a ring that fills with time.
 * Init has to run before SetHouseItem, which needs the entry made there. SetHouseItem builds the
 * quads anew, and UpdateTimer then finds the ring by its index behind the icon.
 */
using DAraz.Pool;
using Orvex.ZGame.Home;

namespace Orvex.Hud;

public sealed class HudHouseItem : HudTextBase
{
    static readonly Vector2 ringPlace = new(13, 17);

    HudTextBaseEntry? hudEntry_;
    float curValue_, maxValue_;

    public void Init(HudLayoutGroups groups)
    {
        var size = HudSetting.Instance.HouseItemConfig?.InitSize ?? default;
        hudEntry_ = groups.CreateEntry<HudTextBaseEntry>();
        (hudEntry_.HudTextBase, hudEntry_.TitleType, hudEntry_.AlignType) = (this, EHudTitleType.EHouseItem, EHudAlignType.EAlignCenter);
        (hudEntry_.Width, hudEntry_.Height) = (size.X, size.Y);
    }

    public void SetHouseItem(EFarmlandHudState state, float value, float maxValue)
    {
        // A state without a look leaves the earlier quads and times as they are.
        if (HudSetting.Instance.HouseItemConfig?.HouseItemDictionary.GetValueOrDefault(state) is not { } look)
            return;
        EraseHudVertexFromMesh();
        hudEntry_!.ResetOffset();
        PushSliceSprite(look.IconSprite, look.BgSize.X, look.BgSize.Y, 0, 0, 1);
        if (state is EFarmlandHudState.EFarmlandHudStateGrow or EFarmlandHudState.EFarmlandHudStatePollen or EFarmlandHudState.EFarmlandHudStateHarvest
            or EFarmlandHudState.EFarmlandHudStateNeedWater)
        {
            (curValue_, maxValue_) = (value, maxValue);
            // Pushed right after the icon, because UpdateTimer looks for the ring at index
            // SlicedQuads and sets its share there.
            PushFilledSprite(look.ProgressSprite, (int)look.Size.X, (int)look.Size.Y, ringPlace.X, ringPlace.Y, 0);
        }
        hudEntry_.End = Count;
    }

    /// <summary>Time goes on here without further word from the server.</summary>
    public override bool UpdateTimer(float deltaTime)
    {
        // No more quads than the icon's own means that there is no ring.
        if (Count <= SlicedQuads)
            return false;
        curValue_ += deltaTime;
        ref readonly var ring = ref ContentAt(SlicedQuads);
        // A value of 30 out of 120 becomes 36 / 120 = 0.3 six seconds later. A maxValue of 0 gives
        // a full ring.
        FilledSprite("", ring.Width, ring.Height, SlicedQuads, maxValue_ > 0 ? curValue_ / maxValue_ : 1);
        return false;
    }

    public override void OnRecycle()
    {
        hudEntry_?.Recycle();
        (hudEntry_, curValue_, maxValue_) = (null, 0, 0);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudHouseItem>.Shared.Recycle(this);
}
