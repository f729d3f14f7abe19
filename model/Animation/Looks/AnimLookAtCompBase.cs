using DAraz;
using Halvor;
using Halvor.Table;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Turns head and eyes of a model to what it looks at, and back when that is gone. People of the place look at the player by
/// themselves when he comes near. All points are kept as the body has them, so that a look goes along when the body turns.
/// </summary>
public abstract partial class AnimLookAtCompBase : ZModelComp, IInCutsceneChanged
{
    public enum Stage { None = 0, Looking = 1, LookEnd = 2 }

    /// <summary>Until somebody says how, people turn their heads and leave their bodies alone.</summary>
    public const float DEFAULT_WEIGHT = 1, DEFAULT_BODY_WEIGHT = 0.01f, DEFAULT_HEAD_WEIGHT = 0.6f, DEFAULT_EYES_WEIGHT = 1, DEFAULT_CLAMP_WEIGHT = 0.5f;
    public static readonly LookAtParam DefaultLookAtParam = new(DEFAULT_WEIGHT, DEFAULT_BODY_WEIGHT, DEFAULT_HEAD_WEIGHT, DEFAULT_EYES_WEIGHT, DEFAULT_CLAMP_WEIGHT);

    const float UsualSpeed = 0.2f;

    readonly ZEventHandler<bool> onLookAtEnable_;
    readonly ZEventHandler<long, string> onLookAtModel_;
    readonly LookTarget main = new(), sub = new();
    long lookAtModelUuid_;
    string lookAtModelMountName_ = "";
    BoneTransformBinder lookAtModelBone_;
    bool lookAtDisabled_;
    int dialogConfigIndex_ = -1;

    protected AnimLookAtCompBase() => (onLookAtEnable_, onLookAtModel_) = (new(enabled => lookAtDisabled_ = !enabled), new(SetLookAt));

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public bool InEyeLook => stageEye_ != Stage.None;

    /// <summary>The row of a person of the place.</summary>
    NpcTableBase? Npc { get; set; }

    /// <param name="mountName">the point of that model</param>
    public void SetLookAt(long lookAtModelUuid, string mountName)
    {
        if (lookAtModelUuid == Model.ModelUuid)
            ResetMain();
        else if (lookAtModelUuid != lookAtModelUuid_ || mountName != lookAtModelMountName_)
        {
            ResetMain();
            if (lookAtModelUuid != 0 && ZModelManager.Instance.TryGetModel(lookAtModelUuid, out _))
                (lookAtModelUuid_, lookAtModelMountName_) = (lookAtModelUuid, mountName);
        }
    }

    /// <param name="position">as the body has it</param>
    /// <param name="isMain">false for the eyes alone</param>
    public void SetLookAt(Vector3 position, bool isMain)
    {
        Reset(isMain);
        (isMain ? main : sub).Point = position;
    }

    /// <param name="isInstant">without a way there</param>
    public void SetLookAt(Transform? transform, bool isInstant, bool isMain)
    {
        Reset(isMain);
        if (isInstant)
            Model.SetAttrLookAtPosSpeed(1);
        (isMain ? main : sub).Object = transform;
    }

    public void ResetLookAt(bool isInstant)
    {
        Reset(true);
        Reset(false);
        if (isInstant)
            StopLooking();
    }

    /// <summary>Talking people hold their heads as the tables say, and their eyes move only sideways from then on.</summary>
    public void SetDialogueLookAt(bool isInstant)
    {
        var index = Model.GetAttr<int>(EAttrModelType.EModelDialogueLookAtPos);
        var rows = ZGlobalMgr<Global>.Instance.ModelDialogueLookatWeight;
        if ((uint)index >= (uint)rows.Length || rows[index].Length < 6)
        {
            ZDebug.LogError("ModelDialogueLookatWeight has no whole row {0}", index);
            return;
        }
        if (index != dialogConfigIndex_)
            Model.SetAttrLookAtWeights(rows[index][0], rows[index][1], rows[index][2], rows[index][3], rows[index][4]);
        (dialogConfigIndex_, eyeXRio_, eyeYRio_) = (index, rows[index][5], 0);
        Model.SetAttrLookAtPosSpeed(isInstant ? 1 : Model.InDialogue ? ZGlobalMgr<Global>.Instance.ModelDialogueLookatSpeed : UsualSpeed);
    }

    public void InCutsceneChanged(bool inCutscene)
    {
        if (!Model.IsPlayer)
            return;
        Reset(true);
        Reset(false);
    }

    protected override void OnCreate()
    {
        Npc = Model.EntType == EEntityType.EntNpc && NpcTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var row) ? row : null;
        if (Model.EntType == EEntityType.EntNpc && Npc == null)
            ZDebug.LogError("NpcTable don't contains npcId = {0}", Model.GetAttr<int>(EAttrType.AttrId));
        Enabled = Model.EntType switch
        {
            EEntityType.EntMonster => Model.IsBoss,
            EEntityType.EntNpc => Npc is { } npc && (!string.IsNullOrEmpty(npc.LookAtPlayer) || npc.LookAtPosition != Vector3.Zero),
            EEntityType.EntChar => true,
            _ => Model.GetAttr<bool>(EAttrModelType.EInModelTalk) || Model.InCutScene || Model.GetAttrLookAtEnable(),
        };
        if (Model.GetAttrLookAtWeight() == 0)
            Model.SetAttrLookAtWeights(DEFAULT_WEIGHT, DEFAULT_BODY_WEIGHT, DEFAULT_HEAD_WEIGHT, DEFAULT_EYES_WEIGHT, DEFAULT_CLAMP_WEIGHT);
        lookAtDisabled_ = Model.EntType == EEntityType.EntNpc && !LookAtUtil.CanAutoLookAt(Npc);
    }

    protected override void OnLoaded()
    {
        Model.RegEvent(EEventLocalType.LookAtEnable, onLookAtEnable_);
        Model.RegEvent(EEventLocalType.LookAtModel, onLookAtModel_);
    }

    protected override void OnUnload()
    {
        Model.UnregEvent(EEventLocalType.LookAtEnable, onLookAtEnable_);
        Model.UnregEvent(EEventLocalType.LookAtModel, onLookAtModel_);
        Reset(true);
        Reset(false);
    }

    protected override void OnDestroy()
    {
        StopLooking();
        Npc = null;
        (eyeXRio_, eyeYRio_, dialogConfigIndex_, lookAtDisabled_) = (1, 1, -1, false);
        (keptUntil, coolUntil, modelInField_, autoLookAtModelSkiped_) = (0, 0, false, false);
    }

    void Reset(bool isMain)
    {
        if (isMain)
            ResetMain();
        else
            sub.Clear();
    }

    void ResetMain()
    {
        lookAtModelBone_.Unbind();
        (lookAtModelUuid_, lookAtModelMountName_) = (0, "");
        main.Clear();
    }

    /// <summary>Something to look at: an object, or a point as the body has it.</summary>
    sealed class LookTarget
    {
        public Transform? Object;
        public Vector3 Point;

        public Vector3? In(ZModel model) => Object is { } there && there ? LookAtUtil.ToLocal(model, there.Position) : Point != Vector3.Zero ? Point : null;

        public void Clear() => (Object, Point) = (null, default);
    }
}
