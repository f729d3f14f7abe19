/*
 * Holds the crowd body of one model and answers where that body and its head, chest and look-at
 * point are. OnLoading fetches the body, DoOnLoaded binds the four places, and OnUnload ends
 * running loads, unbinds and returns the body. The getters read a binder where it is bound and
 * otherwise fall back on values stored or computed without the registry.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The body in the crowd: one of those that are drawn together, with the skeleton that the model's table row names.</summary>
public sealed class ECSModelGoComp : ModelGoCompBase, ILateUpdate
{
    readonly LoadTurns loads = new();
    ECSZModelScenode? modelScenode_;
    BoneTransformBinder goTrans_, headTrans_, chestTrans_, lookAtTrans_;

    public override ZModelScenodeBase? ModelScenode => modelScenode_;

    /// <summary>The registry's number of the body; 0 while there is none.</summary>
    public uint EcsUID => modelScenode_?.ECSUid ?? 0;

    public override string? HudReferenceName => modelScenode_?.TransCollect?.HudReference;
    public override float ReferenceHeight => modelScenode_?.TransCollect?.ReferenceHeight ?? 0;

    public override int Layer
    {
        get => base.Layer;
        set
        {
            if (value == layer_)
                return;
            base.Layer = value;
            (Model.RenderComp as ECSRenderComp)?.SetLayer(value, (uint)EModelRenderMask.All);
        }
    }

    // The registry tells of places when the frame's animation has ended. One who stands by himself is where he was put already.
    public override Vector3 Scale { get => IsCarried ? goTrans_.Scale : base.Scale; set => base.Scale = value; }
    /// <summary>
    /// The setter writes the stored value even while the body is carried, but the getter then
    /// answers from the binder, so the value set is not read back.
    /// </summary>
    public override Vector3 Position { get => IsCarried ? goTrans_.Position : base.Position; set => base.Position = value; }
    public override Quaternion Rotation { get => IsCarried ? goTrans_.Rotation : base.Rotation; set => base.Rotation = value; }

    public override Vector3 HeadPos => headTrans_.IsBound ? headTrans_.Position : Top;
    public override Quaternion HeadRot => headTrans_.IsBound ? headTrans_.Rotation : base.HeadRot;
    public override Vector3 ChestPos => chestTrans_.IsBound ? chestTrans_.Position : base.ChestPos;
    public override Vector3 LookAtPos => lookAtTrans_.IsBound ? lookAtTrans_.Position : Top;

    /// <summary>
    /// Built on the stored position, not on the carried one: stored at height 10 with Height 1.8,
    /// it gives 11.8.
    /// </summary>
    Vector3 Top => position_ + new Vector3(0, Height, 0);

    bool IsCarried => goTrans_.IsBound && Model.GetAttrGoParent().ModelUuid != 0;

    protected override async VeltTask OnLoading()
    {
        var addr = Model.GetAttr<string>(EAttrModelType.EModelSkeleton);
        if (string.IsNullOrEmpty(addr))
        {
            ZDebug.LogError("#### ModelGoComp.Load() addr is empty, modelId={0}", Model.GetAttr<int>(EAttrModelType.EModelID));
            return;
        }
        var turn = loads.Begin();
        try
        {
            var body = await ECSZModelScenode.Load(addr, Model.IsUseCulling, turn);
            // The old body goes back only when the load has ended without an exception; a
            // cancelled load leaves it in place, while a failed one replaces it with null.
            ECSZModelScenode.Return(ref modelScenode_);
            modelScenode_ = body;
        }
        finally
        {
            loads.End(turn);
        }
    }

    protected override bool DoOnLoaded()
    {
        if (!base.DoOnLoaded())
            return false;
        // The results are not checked, since a binder that stays unbound only sends its getter to
        // the fallback.
        TryBindTransform("", ref goTrans_);
        TryBindTransform("lookat_point", ref lookAtTrans_);
        TryBindTransform("dp_head_point", ref headTrans_);
        TryBindTransform("dp_chest_mount01_point", ref chestTrans_);
        return true;
    }

    public void LateUpdate(float deltaTime) => FollowSupport();

    protected override void OnUnload()
    {
        base.OnUnload();
        // Ends loads that still run, so that a body arriving late is not put into a model that has
        // been unloaded.
        loads.End();
        goTrans_.Unbind();
        headTrans_.Unbind();
        chestTrans_.Unbind();
        lookAtTrans_.Unbind();
        // Without a body there is nothing to return, and those waiting are not called.
        if (modelScenode_ == null)
            return;
        ECSZModelScenode.Return(ref modelScenode_);
        ZModelManager.Instance.AttachWaiting(Model);
    }
}
