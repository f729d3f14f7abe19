/*
 * Carries the result of the sliders on to what surrounds the bones: where the model stands in a
 * picture, how large its weapon is, and how large the player is while the skill camera runs.
 * OnLoaded calls MoveOrigin and ScaleWhatIsHeld, and UpdateAttrChange calls KeepFaceInPicture. The
 * skill camera handler is registered in OnCreate and taken off in OnDestroy. ApplyHeight writes to
 * the root bone and leaves the stored scales alone, so ResetHeight can go back to PinchHeight.
 */
using DAraz;
using Halvor.Table;
using Halvor;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// What follows from the height of a body, and what pictures, cutscenes and skills make of it.
partial class PinchComp
{
    const float adapt_x = 0.05f, adapt_f_y = 0.42f, adapt_m_y = 0.36f, adapt_z = 0.15f;

    readonly BonePose pose = new();
    ZEventHandler<int, int>? onSkillCamera_;
    float lastScale_;

    /// <summary>A height that a cutscene needs.</summary>
    public void ApplyHeight(float heightScale)
    {
        if (Model.ModelGoComp?.ModelScenode is not { } body)
            return;
        // What swings is off while the root changes size, and the head animation is rebound before
        // it starts again.
        Model.GetZModelComp<DynamicBoneComp>()?.SetDynamicBoneEnableForce(false);
        body.SetLocalScale(Root, Vector3.One * heightScale);
        Model.AnimHeadComp?.Rebind();
        Model.GetZModelComp<DynamicBoneComp>()?.SetDynamicBoneEnableForce(true);
    }

    public void ResetHeight() => ApplyHeight(PinchHeight);

    /// <summary>Remembers how all bones stand, for <see cref="ResetBody"/>.</summary>
    public void ReadBody() => pose.Read(Model.ModelGoComp?.ModelScenode);

    public void ResetBody() => pose.Reset();

    /// <summary>Faces of all heights come into the middle of their picture.</summary>
    void MoveOrigin()
    {
        if (modifedValue_.Count == 0)
            return;
        var height = modifedValue_[0].Value;
        // Other genders get 0, so their origin doesn't move.
        var share = Model.ModelGender switch { EModelGender.EF => adapt_f_y, EModelGender.EM => adapt_m_y, _ => 0 };
        Model.OriginPos += Vector3.Up * ((height + adapt_z) * -share);
    }

    /// <summary>They stay there while the height is chosen.</summary>
    void KeepFaceInPicture()
    {
        // Starts from OriginPos and not from the present position, so repeated calls don't add up:
        // a height of 1 is 0.05 down, -1 is 0.05 up.
        if (Model.EModelRTType == EModelRTType.NormalFaceRT)
            Model.SetAttrGoPosition(Model.OriginPos + Vector3.Up * (Model.GetAttr<float>(EModelPinchHeight) * -adapt_x));
    }

    /// <summary>Small people carry large weapons, and large ones small.</summary>
    void ScaleWhatIsHeld()
    {
        if (Model.Host is { EntType: not EEntityType.EntChar })
            return;
        var (height, usual) = (PinchHeight, ZModelHelper.GetStandardRootJScaleArr(Model.ModelGender));
        Model.SetAttr(EModelBodyScaleRatio, HeightFactor);
        var ranges = ZGlobalMgr<Global>.Instance.CharWeaponScaleRange;
        if (ranges.Length < 2)
        {
            ZDebug.LogError("[GlobalTable]CharWeaponScaleRange is invalid");
            return;
        }
        var range = ranges[Model.ModelGender == EModelGender.EM ? 0 : 1];
        // Clamped so that neither Lerp leaves its range. With usual (0.8, 1, 1.2) and range (0.9,
        // 1.1), a height of 0.9 gives Lerp(1.1, 1, 0.5) = 1.05, and 1.1 gives 0.95. The strict
        // comparisons avoid a division by zero where two of the scales are equal.
        height = Math.Clamp(height, usual.X, usual.Z);
        Model.SetAttr(EModelWeaponScale, height < usual.Y ? Mathf.Lerp(range.Y, 1, (height - usual.X) / (usual.Y - usual.X))
            : height > usual.Y ? Mathf.Lerp(1, range.X, (height - usual.Y) / (usual.Z - usual.Y)) : 1);
        Model.MountComp?.UpdateMountScale();
    }

    void WatchSkillCamera()
    {
        if (Model.IsPlayer)
            ZWorld.Instance.RegWorldEvent(EEventLocalType.CameraStateChange, onSkillCamera_ ??= new(OnSkillCamera));
    }

    void ForgetSkillCamera()
    {
        // Unregistering needs the same handler that was registered, hence the field. It stays null
        // for models that aren't the player.
        if (onSkillCamera_ != null)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.CameraStateChange, onSkillCamera_);
        onSkillCamera_ = null;
    }

    /// <summary>Skills show the player at a size of their own.</summary>
    void OnSkillCamera(int last, int next)
    {
        const int skill = (int)ECameraState.Skill;
        if (last == next)
            return;
        if (next == skill && ZGlobalMgr<Global>.Instance.BigSkillBodyScaleRate is { Length: >= 2 } rates)
        {
            lastScale_ = Model.GetAttrGoScale();
            // Divided by HeightFactor because the root bone already carries the body's own height:
            // a rate of 1.2 with a factor of 1.5 sets 0.8.
            Model.SetAttrGoScale(rates[Model.ModelGender == EModelGender.EM ? 0 : 1] / HeightFactor);
        }
        else if (last == skill && lastScale_ > 0)
            Model.SetAttrGoScale(lastScale_);
    }
}
