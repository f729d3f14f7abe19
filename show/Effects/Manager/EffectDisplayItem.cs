using DAraz.Pool;
using Orvex.ZEffect;
using Orvex.ZGame;

namespace Orvex.Utility.Quality;

/// <summary>What the sharing out of places knows of one effect, or of a binder that stands in the scene without one.</summary>
public sealed class EffectDisplayItem : IObjPooled, IComparable<EffectDisplayItem>
{
    EffectBinder_Runtime? binder_;
    public int Weight;
    public float Distance;
    /// <summary>A bit for each grade that it may show.</summary>
    public uint GradeMask;
    /// <summary>It takes no place.</summary>
    public bool IsCulled = true;
    public ZEffect.ZEffect? Effect;
    /// <summary>It shows everything, though it takes places.</summary>
    public bool IgnoreLod;

    public EffectBinder_Runtime? Binder
    {
        get => Effect?.EffectBinder is { } own && own ? own : binder_ ? binder_ : null;
        set => binder_ = value;
    }

    public EEffectLodType LodType => Effect?.Context!.LodType ?? EEffectLodType.ECommon;

    /// <summary>What stands on stages of the interface shows everything and takes no place.</summary>
    public bool IgnoreLodAndPool => Effect is { } effect ? effect.Context!.Layer == ZLayerUtils.LAYER_UNREALSCENE
        : binder_ is { } binder && binder && (binder.IsCutsEffect || binder.Scenode.Layer == ZLayerUtils.LAYER_UNREALSCENE);

    public Vector3 Pos => Binder is { } binder ? binder.PositionWS : Effect is { } effect ? ZEffectManager.Instance.GetEffectPos(effect.Context!, true) : default;
    public ReadOnlySpan<float> GradeDisArr => Effect is { } effect ? effect.Context!.AssetConfigData.GradeDisArr : binder_ ? binder_!.GradeDistances : default;
    public EEffectLod MaxLod => Effect?.Context!.MaxLod ?? EffectContext.HighestLod;
    public ZModel? TargetModel => Effect?.Context!.TargetModel;
    public long BelongUuid => Effect?.Context!.BelongUuid ?? 0;

    public bool IsGradeEmpty(int grade) => Effect is { } effect ? effect.Context!.AssetConfigData.IsGradeEmpty(grade)
        : !binder_ || grade >= binder_!.Grades.Length || binder_.Grades[grade] is not { ChildCount: > 0 };

    public int CompareTo(EffectDisplayItem? other) => Weight.CompareTo(other!.Weight);

    public void OnRent() { }
    public void OnRecycle() => (Effect, binder_, Weight, Distance, GradeMask, IsCulled, IgnoreLod) = (null, null, 0, 0, 0, true, false);
    public void Recycle() => ZObjectPool<EffectDisplayItem>.Shared.Recycle(this);
}
