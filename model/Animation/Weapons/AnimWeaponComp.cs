/*
 * Finds the scene objects mounted at both hands and hands them to one ZAnimWeaponController, which
 * plays the clips that the model's weapon state names. Loading binds, then plays; a change of
 * weapons clears, binds again and plays. Before loading has finished a change does nothing, as
 * OnLoaded binds anyway.
 */
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Moves weapons that are objects of the scene.</summary>
public sealed class AnimWeaponComp() : AnimWeaponCompBase(static () => new HeldClips())
{
    readonly ZAnimWeaponController weaponController_ = new();

    public override float Speed { get => weaponController_.Speed; set => weaponController_.Speed = value; }

    public AnimatorCullingMode CullingMode { get => weaponController_.CullingMode; set => weaponController_.CullingMode = value; }

    public override void ChangeWeaponController()
    {
        if (!IsLoadFinished)
            return;
        // Init only overwrites its references, so the controllers of the former weapons must be
        // disabled first.
        weaponController_.Clear();
        Bind();
        PlayCurrentState();
    }

    protected override void OnLoaded()
    {
        Bind();
        // Has to follow Bind, whose Init sets the frame count as if outside cutscenes.
        weaponController_.SetDiffFrameCount(CurrentLod, Model.InCutScene);
        PlayCurrentState();
        base.OnLoaded();
    }

    protected override void OnLodChanged(EModelLod lastLod) => weaponController_.SetDiffFrameCount(CurrentLod, Model.InCutScene);

    protected override void OnUnload()
    {
        base.OnUnload();
        weaponController_.Clear();
    }

    protected override void OnDestroy() => (Speed, CullingMode) = (1, AnimatorCullingMode.AlwaysAnimate);

    private protected override void onTakeOffWeapon() => weaponController_.Clear();

    void Bind() => weaponController_.Init(WeaponAt(EModelCMountWeaponR), WeaponAt(EModelCMountWeaponL), CurrentLod);

    /// <summary>
    /// Null for an empty hand or another kind of node; Init then leaves that hand without a
    /// controller.
    /// </summary>
    Scenode? WeaponAt(EAttrModelType hand) => (Model.MountComp?.GetModelScenode(hand) as ZModelScenode)?.UGo;

    private protected override void Play(bool isLate)
    {
        if (Model.GetAttr<AnimWeaponData>(EModelAnimWeaponState) is { } state)
            weaponController_.Play(state, isLate);
    }
}
