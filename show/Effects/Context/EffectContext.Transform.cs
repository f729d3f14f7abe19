/*
 * Holds place, turn, size and motion of an effect in a pooled part that the context has from
 * OnRent until OnRecycle. Properties of the context forward to that part. Setting PosModel also
 * swaps the motion record, so the model is set first and its record filled in afterwards.
 * ParentPos, ParentRot and ParentScale prefer the Parent node and fall back on the binder.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>Where it is and how it moves.</summary>
    public sealed class TransformDataComp : IObjPooled
    {
        public BoneTransformBinder TransformBinder;
        public EPosModel PosModel;
        public ERotModel RotModel;
        public EScaleModel ScaleModel;
        public EOffsetModel OffsetModel;
        public Vector3 Scale, Position, Offset;
        public Quaternion Rotation;
        public float BindMoveTime, BindMoveTimeLeft;
        public bool AllowMove, InGround;
        public int InGroundMaxAngle;
        public SurroundEffectInfo? SurroundInfo;
        public CurveEffectInfo? CurveInfo;
        public BesselEffectInfo? BesselInfo;

        /// <summary>
        /// Gives a new part the same start as a reused one, above all a Scale of one and times of
        /// -1, which field defaults would leave at zero.
        /// </summary>
        TransformDataComp() => OnRecycle();

        public void OnRent() { }

        public void OnRecycle()
        {
            // Lets go of the bone before the part returns to the pool, so that the next user does
            // not start out bound to it.
            TransformBinder.Unbind();
            ReturnMotion();
            (PosModel, RotModel, ScaleModel, OffsetModel) = (EPosModel.None, ERotModel.None, EScaleModel.None, EOffsetModel.None);
            (Scale, Position, Offset, Rotation) = (Vector3.One, default, default, Quaternion.Identity);
            (BindMoveTime, BindMoveTimeLeft, AllowMove, InGround, InGroundMaxAngle) = (-1, -1, true, false, -1);
        }

        public void Recycle() => ZObjectPool<TransformDataComp>.Shared.Recycle(this);

        internal void ReturnMotion()
        {
            // Each of the three is given back whatever PosModel says, since the setters of the
            // context can fill them independently of it. The fields may be empty here, as they are
            // when the constructor runs the reset.
            GiveBack(ref BesselInfo);
            GiveBack(ref SurroundInfo);
            GiveBack(ref CurveInfo);
        }
    }

    public Vector3 Scale { get => transformDataComp_!.Scale; set => transformDataComp_!.Scale = value; }
    public Vector3 Position { get => transformDataComp_!.Position; set => transformDataComp_!.Position = value; }
    public Quaternion Rotation { get => transformDataComp_!.Rotation; set => transformDataComp_!.Rotation = value; }
    public Vector3 Offset { get => transformDataComp_!.Offset; set => transformDataComp_!.Offset = value; }
    public bool InGround { get => transformDataComp_!.InGround; set => transformDataComp_!.InGround = value; }
    /// <summary>Degrees of slope from which on it stays upright; -1 for none.</summary>
    public int InGroundMaxAngle { get => transformDataComp_!.InGroundMaxAngle; set => transformDataComp_!.InGroundMaxAngle = value; }
    public bool AllowMove { get => transformDataComp_!.AllowMove; set => transformDataComp_!.AllowMove = value; }

    /// <summary>Seconds for which it follows what it hangs on, if there are any.</summary>
    public float BindMoveTime
    {
        get => transformDataComp_!.BindMoveTime;
        // Sets the whole time and the rest together: 2 gives 2 seconds in all and 2 left. Whoever
        // counts down writes BindMoveTimeLeft, which leaves the whole as it was. The reset value
        // of both is -1.
        set => transformDataComp_!.BindMoveTime = transformDataComp_.BindMoveTimeLeft = value;
    }

    public float BindMoveTimeLeft { get => transformDataComp_!.BindMoveTimeLeft; set => transformDataComp_!.BindMoveTimeLeft = value; }

    /// <summary>
    /// Handed out by reference, so that a change made through it reaches the binder in the part and
    /// not a copy.
    /// </summary>
    public ref BoneTransformBinder TransformBinder => ref transformDataComp_!.TransformBinder;

    /// <summary>Each time it is set, the record of its motion is new and wants to be filled in.</summary>
    public EPosModel PosModel
    {
        get => transformDataComp_!.PosModel;
        set
        {
            // Without the part the value is dropped quietly, while the plain setters here would
            // throw.
            if (transformDataComp_ is not { } place)
                return;
            place.PosModel = value;
            // The old records go back before a new one is taken, even if the model stays the same.
            // Setting Surround twice therefore discards what was filled in after the first time.
            // Models other than the three below get no record.
            place.ReturnMotion();
            if (value == EPosModel.Surround)
                place.SurroundInfo = Take<SurroundEffectInfo>();
            else if (value == EPosModel.Bessel)
                place.BesselInfo = Take<BesselEffectInfo>();
            else if (value == EPosModel.Curve)
                place.CurveInfo = Take<CurveEffectInfo>();
        }
    }

    /// <summary>That of the asset where none is set.</summary>
    public ERotModel RotModel
    {
        // None counts as not set, so writing None brings back the mode of the asset. That path
        // reads AssetConfigData, which may look the asset up for the first time.
        get => transformDataComp_!.RotModel is var own and not ERotModel.None ? own : AssetConfigData.RotationMode;
        set => transformDataComp_!.RotModel = value;
    }

    public EScaleModel ScaleModel { get => transformDataComp_!.ScaleModel; set => transformDataComp_!.ScaleModel = value; }
    public EOffsetModel OffsetModel { get => transformDataComp_!.OffsetModel; set => transformDataComp_!.OffsetModel = value; }
    public SurroundEffectInfo? SurroundInfo { get => transformDataComp_!.SurroundInfo; set => transformDataComp_!.SurroundInfo = value; }
    public CurveEffectInfo? CurveInfo { get => transformDataComp_!.CurveInfo; set => transformDataComp_!.CurveInfo = value; }
    public BesselEffectInfo? BesselInfo { get => transformDataComp_!.BesselInfo; set => transformDataComp_!.BesselInfo = value; }

    /// <summary>
    /// The node wins over the binder when both are there; the two properties below choose in the
    /// same order, so the three values come from one source.
    /// </summary>
    public Vector3 ParentPos => Parent is { } node ? node.Position : TransformBinder.Position;
    public Quaternion ParentRot => Parent is { } node ? node.Rotation : TransformBinder.Rotation;
    public Vector3 ParentScale => Parent is { } node ? node.LossyScale : TransformBinder.Scale;

    /// <summary>Which way its owner looks.</summary>
    public Quaternion BelongRot => TargetModel is not { } model ? ParentRot : model.Host is { } host ? host.GetLocalAttrVirtualRot() : model.GetAttrGoRotation();
}
