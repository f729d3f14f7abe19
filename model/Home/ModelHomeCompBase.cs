using DAraz.Pool.Collections;

namespace Orvex.ZGame.Home;

/// <summary>Follows the root of a piece of furniture and the points by which it snaps.</summary>
public abstract class ModelHomeCompBase : ZModelComp
{
    private protected ZList<BoneTransformBinder>? adsorbPointsBinders_;
    private protected BoneTransformBinder rootBinder_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>To read, not to change; null when it has none.</summary>
    public ZList<BoneTransformBinder>? AdsorbPointsBinders => adsorbPointsBinders_;

    /// <summary>A copy.</summary>
    public BoneTransformBinder RootBinder => rootBinder_;

    public abstract void InitAdsorb();

    public abstract void UnInitAdsorb();

    /// <summary>Of what is seen, not of the whole template.</summary>
    public abstract void SetItemLayer(int layer, bool withPhysics);

    protected override void OnLoaded()
    {
        base.OnLoaded();
        InitAdsorb();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        UnInitAdsorb();
        ZList<BoneTransformBinder>.Return(ref adsorbPointsBinders_);
    }
}
