/*
 * Holds what a map knows of one mark and carries it over to the mark's icon and transforms. Init
 * makes the mark valid and UnInit ends that; while IsValid is false, the methods that change its
 * look or place do nothing. The maps write WorldPos, turn it into a place on the picture and hand
 * that to UpdateFlag.
 */
using Orvex.Core;
using Orvex.ZUi;

namespace Orvex.ZGame;

/// <summary>A mark on a map.</summary>
public sealed class MapFlag : VeltBehaviour
{
    const float PC_FLAG_SCALE = 0.65f;

    [SerializeField] ZImage? icon_;
    [SerializeField] RectTransform? rootTrans_;
    [SerializeField] ZUIComp? rootParent_;

    bool initDirty_;

    public MapFlagTypeEnum MapFlagType;
    public long Id;

    /// <summary>Marks of one kind are shown and hidden together.</summary>
    public int TypeId;
    public Vector3 WorldPos;

    /// <summary>From the middle of the picture.</summary>
    public Vector2 UIPos;

    /// <summary>From whatever its neighbours were last looked for.</summary>
    public float UIDistance;

    /// <summary>It waits at the rim while its place lies outside.</summary>
    public bool IsBorderLimit;
    /// <summary>
    /// The last answer of MiniMap's range test, kept so that scripts hear only of a change.
    /// </summary>
    public bool IsOutMiniMap;

    public bool IsValid { get; set; }

    /// <summary>Hidden by wish, wherever it is.</summary>
    public bool IsManualHide { get; set; }

    public void Init()
    {
        if (initDirty_)
            return;
        (initDirty_, IsValid, IsManualHide) = (true, true, false);
        icon_?.Init();
        UpdateVisible(true);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        icon_?.UnInit();
        (initDirty_, IsBorderLimit, IsOutMiniMap, IsValid) = (false, false, false, false);
    }

    public void UpdateVisible(bool isActive)
    {
        // IsManualHide wins over isActive, and setting it has no effect on the screen until this
        // is called again.
        if (IsValid)
            rootParent_?.SetVisible(isActive && !IsManualHide, false);
    }

    public void UpdateFlag(Vector2 pos)
    {
        // UIPos is set together with the transform, so for a mark at the rim it holds the place
        // there.
        if (IsValid && rootTrans_ is { } root)
            root.AnchoredPosition = UIPos = pos;
    }

    public void UpdateScale(Vector2 scale)
    {
        // A scale of 0.8 becomes 0.52 in PC mode.
        var share = GameContext.IsPlayInPCMode ? PC_FLAG_SCALE : 1;
        if (IsValid && rootTrans_ is { } root)
            root.LocalScale = new(scale.X * share, scale.Y * share, 1);
    }

    public void UpdateRot(float rot)
    {
        if (IsValid && rootTrans_ is { } root)
            root.LocalRotation = Quaternion.Euler(root.LocalRotation.EulerAngles with { Z = rot });
    }

    public void SetMaskAble(bool isActive)
    {
        if (IsValid && icon_ is { } icon)
            icon.Maskable = isActive;
    }

    public void ResetState(Vector2 scale, float rot)
    {
        UpdateScale(scale);
        UpdateRot(rot);
        UpdateVisible(true);
        SetMaskAble(true);
    }

    /// <summary>
    /// These three fields must not change while the mark is a key in a hash container, or it is no
    /// longer found.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(MapFlagType, Id, TypeId);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();
}
