using DAraz.Interface;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets feet stand and hands hold, as long as somebody is near enough to see it.</summary>
public sealed class AnimIKComp : ZModelComp, ISceneLifecycle
{
    const float Settled = 0.001f;

    ZAnimIK? animIK_;
    EAnimIKType ikType_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public EAnimIKType IKType
    {
        get => ikType_;
        set
        {
            ikType_ = value;
            if (Limbs is { } limbs)
                limbs.IKType = value;
            checkEnabled();
        }
    }

    ZAnimIK? Limbs => animIK_ is { } found && found ? found : null;

    public void SetHandInHandLeft(Vector3 pos)
    {
        if (Limbs is { } limbs)
            limbs.HandInHandLeftPos = pos;
        checkEnabled();
    }

    public void SetHandInHandRight(Vector3 pos)
    {
        if (Limbs is { } limbs)
            limbs.HandInHandRightPos = pos;
        checkEnabled();
    }

    /// <param name="pos">zero for no rod</param>
    public void SetFishingHandIkPos(Vector3 pos, Vector3 offset, Quaternion rot)
    {
        if (Limbs is not { } limbs || limbs.FishingHandPos == pos)
            return;
        (limbs.FishingHandPos, limbs.FishingHandRot) = (pos + offset, rot);
        checkEnabled();
    }

    public void ResetIK()
    {
        Model.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.ENone);
        IKType = EAnimIKType.ENone;
    }

    public void OnLeaveScene()
    {
        if (Model.IsPlayer && Model.TryGetAttr<bool>(EAttrModelType.EModelAnimIKClose, out _))
            Model.SetAttr(EAttrModelType.EModelAnimIKClose, false);
    }

    public void OnClientEnterScene(int sceneId) { }
    public void OnEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnEndSwitchScene() { }

    protected override void OnCreate() => Enabled = Model.EntType == EEntityType.EntChar || Model.InCutScene;

    protected override void OnLoaded()
    {
        if ((Model.ModelGoComp as ModelGoComp)?.UGo?.GetComponent<Animator>() is not { IsHuman: true } animator)
            return;
        animIK_ = animator.Scenode.GetComponent<ZAnimIK>() ?? animator.Scenode.AddComponent<ZAnimIK>();
        animIK_.WatchIKWeights();
        IKType = (EAnimIKType)Model.GetAttr<int>(EAttrModelType.EModelAnimIKType);
    }

    protected override void OnUnload()
    {
        if (Limbs is { } limbs)
        {
            limbs.Enabled = false;
            limbs.ResetData();
        }
        animIK_ = null;
    }

    protected override void OnLodChanged(EModelLod lastLod) => checkEnabled();

    protected override void OnDestroy() => ikType_ = EAnimIKType.ENone;

    void checkEnabled()
    {
        if (Limbs is not { } limbs)
            return;
        var isNear = Model.IsPlayer || CurrentLod <= EModelLod.ELod1;
        var isWanted = limbs.HandInHandLeftPos != Vector3.Zero || limbs.HandInHandRightPos != Vector3.Zero
            || isNear && (ikType_ != EAnimIKType.ENone || MathF.Abs(limbs.CurrentBodyOffset) > Settled);
        limbs.Enabled = isWanted && !Model.GetAttr<bool>(EAttrModelType.EModelAnimIKClose);
    }
}
