namespace Orvex.ZGame;

// Riders, weapons and the like hang on a bone of another model. Where that one is drawn in another way there is no bone to hang on:
// the body is put at its place in every frame.
partial class ModelGoCompBase
{
    BoneTransformBinder support;

    /// <summary>Hangs the body on the model that it belongs to, or lets go of it.</summary>
    public void SetTransParent()
    {
        if (!Model.TryGetAttrGoParent(out var parent))
            return;
        support.Unbind();
        if (parent.ModelUuid == 0 || !ZModelManager.Instance.TryGetModel(parent.ModelUuid, out var model))
        {
            ModelScenode?.LeaveParent();
            ResetGoTransPositionAndRotation();
            return;
        }
        if (ModelScenode is not { } body)
            return;
        if (model.ModelGoComp?.ModelScenode?.SetParent(body, parent.TransName ?? "") == true)
        {
            body.SetLocalPosition(parent.LocalPos);
            body.SetLocalEuler(parent.LocalRot);
            body.SetLocalScale(new Vector3(parent.LocalScale, parent.LocalScale, parent.LocalScale));
            return;
        }
        body.LeaveParent();
        if (model.ModelGoComp?.TryBindTransform(parent.TransName, ref support) == true)
            return;
        support.Unbind();
        // Out of view there is nothing to hang on.
        body.SetLocalPosition(model.GetAttrGoPosition());
        body.SetLocalRotation(model.GetAttrGoRotation());
    }

    private protected void FollowSupport()
    {
        if (!support.IsBound || ModelScenode is not { } body)
            return;
        var (at, place) = (support.Value, Model.GetAttrGoParent());
        body.SetLocalPosition(at.pos + at.rot * Vector3.Scale(at.scale, place.LocalPos));
        body.SetLocalRotation(at.rot * Quaternion.Euler(place.LocalRot.X, place.LocalRot.Y, place.LocalRot.Z));
        body.SetLocalScale(at.scale * place.LocalScale);
    }
}
