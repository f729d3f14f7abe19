/*
 * Keeps what an effect is attached to: its owner, target model, parent, bone and part. The values
 * lie in a pooled record and are reached through properties of the context. Setting a bone name is
 * more than a store, since it also fills in follow modes that are still unset.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>Whose it is and what it hangs on.</summary>
    public sealed class BindingDataComp : IObjPooled
    {
        public long FromUuid, BelongUuid;
        public ZModel? TargetModel;
        public Transform? Parent;
        public string? BindTrans;
        public EMountPointType BindTransType;
        public int PartId;

        BindingDataComp() => OnRecycle();

        public void OnRent() { }

        /// <summary>
        /// Drops the model and the parent too, so that a record waiting in the pool does not keep
        /// them alive.
        /// </summary>
        public void OnRecycle() =>
            (FromUuid, BelongUuid, TargetModel, Parent, BindTrans, BindTransType, PartId) = (0, 0, null, null, "", EMountPointType.EBody, 0);

        public void Recycle() => ZObjectPool<BindingDataComp>.Shared.Recycle(this);
    }

    public long FromUuid { get => bindingDataComp_!.FromUuid; set => bindingDataComp_!.FromUuid = value; }
    public long BelongUuid { get => bindingDataComp_!.BelongUuid; set => bindingDataComp_!.BelongUuid = value; }
    public ZModel? TargetModel { get => bindingDataComp_!.TargetModel; set => bindingDataComp_!.TargetModel = value; }

    /// <summary>Null also when it was destroyed.</summary>
    public Transform? Parent { get => bindingDataComp_!.Parent is { } node && node ? node : null; set => bindingDataComp_!.Parent = value; }

    public EMountPointType BindTransType { get => bindingDataComp_!.BindTransType; set => bindingDataComp_!.BindTransType = value; }
    public int PartId { get => bindingDataComp_!.PartId; set => bindingDataComp_!.PartId = value; }

    /// <summary>The bone that it hangs on. Whatever says nothing else follows it from then on.</summary>
    public string? BindTrans
    {
        get => bindingDataComp_!.BindTrans;
        set
        {
            // A null or empty name leaves the modes alone, so removing the bone later does not
            // undo what an earlier name filled in.
            if (!string.IsNullOrEmpty(value))
            {
                // Only None is replaced. With PosModel None and RotModel already chosen, PosModel
                // becomes FollowParent and RotModel stays. A mode set after the bone name
                // overwrites what was filled in here.
                OffsetModel = OffsetModel == EOffsetModel.None ? EOffsetModel.Scale : OffsetModel;
                PosModel = PosModel == EPosModel.None ? EPosModel.FollowParent : PosModel;
                RotModel = RotModel == ERotModel.None ? ERotModel.FollowParent : RotModel;
                ScaleModel = ScaleModel == EScaleModel.None ? EScaleModel.FollowParent : ScaleModel;
            }
            bindingDataComp_!.BindTrans = value;
        }
    }
}
