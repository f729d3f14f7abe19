using DAraz.Pool;
using Zproto;

namespace Orvex.Utility.Quality;

/// <summary>What the sharing out of levels knows of one entity's model.</summary>
public sealed class ModelDisplayItem : IObjPooled, IComparable<ModelDisplayItem>
{
    /// <summary>The model gets this level at least while there is room in it, however far it is; <see cref="EModelLod.ECulling"/> promises nothing.</summary>
    public EModelLod MinLod = EModelLod.ECulling;
    public EModelLod Lod = EModelLod.ELod0;
    public EEntityType EntType;
    public long Uid, TopSummonUuid;

    /// <summary>Who is heavier chooses first; without weight a model is not shown.</summary>
    public int Weight;
    public float Radius, Scale = 1, Dis;

    /// <summary>Those of one group are shown or hidden together; 0 for none.</summary>
    public long GroupId;
    public int GroupCount = 1;

    public int CompareTo(ModelDisplayItem? other) => GroupId > 0 && GroupId == other!.GroupId ? 0 : Weight.CompareTo(other!.Weight);

    public void OnRent() { }

    public void OnRecycle()
    {
        (MinLod, Lod, EntType) = (EModelLod.ECulling, EModelLod.ELod0, default);
        (Uid, TopSummonUuid, Weight, GroupId, GroupCount) = (0, 0, 0, 0, 1);
        (Radius, Scale, Dis) = (0, 1, 0);
    }

    public void Recycle() => ZObjectPool<ModelDisplayItem>.Shared.Recycle(this);
}
