/*
 * Gives move tweens one Place to read and write, whichever of the three coordinate systems is
 * chosen. IsAnchorPos is asked first, so IsLocal matters only without it. A target without a
 * RectTransform reads as zero and ignores writes.
 */
namespace Orvex.ZUi;

/// <summary>Moves a part of a view: on its anchors, or else below its parent, or else in the world.</summary>
[Serializable]
public abstract class ZTweenMoveDataBase<T> : ZTweenDataBase<T, T> where T : struct
{
    public bool IsAnchorPos, IsLocal;

    private protected ZTweenMoveDataBase() { }

    private protected ZTweenMoveDataBase(MotweenProviderConfigCurve config, Func<Vector4, T> share) : base(config, share) =>
        (IsAnchorPos, IsLocal) = (config.IsAnchorPos, config.IsLocal);

    private protected Vector3 Place
    {
        get => Rect is not { } rect ? default : IsAnchorPos ? new(rect.AnchoredPosition.X, rect.AnchoredPosition.Y, rect.LocalPosition.Z) : IsLocal ? rect.LocalPosition : rect.Position;
        set
        {
            if (Rect is not { } rect)
                return;
            if (IsAnchorPos)
            {
                rect.AnchoredPosition = new(value.X, value.Y);
                // Anchors hold only X and Y, so the depth goes through LocalPosition. It is read
                // after the anchors were set; an earlier copy would bring the old X and Y back.
                if (rect.LocalPosition is var local && local.Z != value.Z)
                    rect.LocalPosition = local with { Z = value.Z };
            }
            else if (IsLocal)
            {
                rect.LocalPosition = value;
            }
            else
            {
                rect.Position = value;
            }
        }
    }

    public sealed override void Restoration(MotweenProviderRectData saved)
    {
        if (Rect is not { } rect)
            return;
        (rect.OffsetMax, rect.OffsetMin) = (saved.OffsetMax, saved.OffsetMin);
        // Written after the offsets, because setting those moves the rect too.
        Restore(IsAnchorPos ? saved.AnchoredPosition3D : IsLocal ? saved.LocalPosition : saved.Position);
    }

    private protected abstract void Restore(Vector3 place);
}
