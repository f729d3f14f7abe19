using DAraz.Interface;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets feet stand and hands hold, as long as somebody is near enough to see it.</summary>
public abstract class AnimIKCompBase : ZModelComp, ISceneLifecycle
{
    private protected EAnimIKType ikType_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public virtual EAnimIKType IKType
    {
        get => ikType_;
        set
        {
            ikType_ = value;
            checkEnabled();
        }
    }

    /// <param name="pos">zero for nobody</param>
    public abstract void SetHandInHandLeft(Vector3 pos);

    /// <inheritdoc cref="SetHandInHandLeft"/>
    public abstract void SetHandInHandRight(Vector3 pos);

    /// <param name="pos">zero for no rod</param>
    public abstract void SetFishingHandIkPos(Vector3 pos, Vector3 offset, Quaternion rot);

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

    protected override void OnLodChanged(EModelLod lastLod) => checkEnabled();

    protected override void OnDestroy() => ikType_ = EAnimIKType.ENone;

    /// <summary>Limbs cost time: they are led only where there is something to do and somebody to see it.</summary>
    private protected abstract void checkEnabled();
}
