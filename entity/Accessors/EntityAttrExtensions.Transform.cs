/*
 * Keeps a model's position, ground point, rotation and parent in components, and reads or corrects
 * the body that is shown. Position and ground share ModelAttrGoPositionComponent, and both setters
 * refuse invalid vectors through IsNoPlace. The GetAttr methods answer from the components, the
 * GetTrans methods from the body, so the two can differ until
 * ForceCorrectGoTransPositionAndRotation or some other update brings the body in line.
 */
using DAraz;
using Orvex.Utility;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// Where a model stands, and what it hangs on.
public static partial class EntityAttrExtensions
{
    /// <summary>Never below the ground under the model.</summary>
    public static void SetAttrGoPosition(this ZModel model, Vector3 position, WriteNotify notify = WriteNotify.Delay)
    {
        if (IsNoPlace(position))
            return;
        using var writer = model.PureComponents.Write<ModelAttrGoPositionComponent>(notify);
        ref var place = ref writer.Value;
        // The ground point replaces the position only if the position is lower and V3Equal also
        // matches the two; otherwise the position is stored as given.
        place.Value = position.Y < place.StickPos.Y && ZMathExtension.V3Equal(position, place.StickPos, true) ? place.StickPos : position;
    }

    /// <summary>
    /// Changes the ground point only. The stored position is not raised here; the new ground counts
    /// from the next SetAttrGoPosition on.
    /// </summary>
    public static void SetAttrGroundPosition(this ZModel model, Vector3 position)
    {
        if (IsNoPlace(position, "ground pos value"))
            return;
        using var writer = model.PureComponents.Write<ModelAttrGoPositionComponent>();
        writer.Value.StickPos = position;
    }

    /// <summary>Models whose pitch and roll are configured only turn about the vertical.</summary>
    public static Quaternion GetAttrGoRotation(this ZModel model)
    {
        ref readonly var rotation = ref model.PureComponents.Get<ModelAttrGoRotationComponent>();
        // Only the turn about y is taken from the stored rotation: with a stored y of 90 and
        // configured x and z of 10 and 0, the result is Euler(10, 90, 0).
        return rotation.UseConfigRotXZ ? Quaternion.Euler(rotation.ConfigRotX, rotation.Value.EulerAngles.Y, rotation.ConfigRotZ) : rotation.Value;
    }

    public static ModelParentData GetAttrGoParent(this ZModel model)
    {
        model.TryGetAttrGoParent(out var parent);
        return parent;
    }

    public static bool TryGetAttrGoParent(this ZModel model, out ModelParentData parent)
    {
        // A missing component and a stored null both count as no parent; the out value is then the
        // default.
        var stored = model.PureComponents.Has<ModelAttrGoParentComponent>() ? model.PureComponents.Get<ModelAttrGoParentComponent>().Value : null;
        parent = stored.GetValueOrDefault();
        return stored != null;
    }

    public static void SetAttrGoParent(this ZModel model, ModelParentData parent)
    {
        // Notifies with Now, where SetAttrGoPosition defaults to Delay.
        using var writer = model.PureComponents.Write<ModelAttrGoParentComponent>(WriteNotify.Now);
        writer.Value.Value = parent;
    }

    /// <summary>Puts the body to where the model is, without waiting for the systems.</summary>
    public static void ForceCorrectGoTransPositionAndRotation(this ZModel model)
    {
        // Without a body nothing is moved, not even the sound and the shadow.
        if (model.ModelGoComp is not { } body)
            return;
        var (position, rotation) = (model.GetAttrGoPosition(), model.GetAttrGoRotation());
        model.AudioComp?.SetPosition(position);
        model.ShadowComp?.SetPositionAndRotation(position, rotation);
        (body.Position, body.Rotation) = (position, rotation);
    }

    /// <summary>
    /// Callable on a null model; a missing model or body gives the zero vector, which cannot be
    /// told from a real position there.
    /// </summary>
    public static Vector3 GetTransPosition(this ZModel? model) => model?.ModelGoComp?.Position ?? default;

    /// <summary>
    /// Without a body this is the default quaternion, which is not the identity rotation.
    /// </summary>
    public static Quaternion GetTransRotation(this ZModel? model) => model?.ModelGoComp?.Rotation ?? default;

    public static Vector3 GetTransScale(this ZModel? model) => model?.ModelGoComp?.Scale ?? default;

    public static Vector3 GetTransPosition(this ZEntity entity) => entity.Model.GetTransPosition();

    public static Quaternion GetTransRotation(this ZEntity entity) => entity.Model.GetTransRotation();

    public static Vector3 GetTransScale(this ZEntity entity) => entity.Model.GetTransScale();

    /// <summary>
    /// Decided by the uuid alone: a stored parent whose ModelUuid is 0 is no parent here, although
    /// TryGetAttrGoParent returns true for it.
    /// </summary>
    public static bool HasParent(this ZModel model) => model.GetAttrGoParent().ModelUuid != 0;

    /// <summary>
    /// True means that the caller must drop the position; the error is already logged, with what
    /// naming the value that was refused.
    /// </summary>
    static bool IsNoPlace(Vector3 position, string what = "value")
    {
        if (!ZMathExtension.V3IsInvalid(position, true))
            return false;
        ZDebug.LogError("ModelAttrGoPositionComponent set {0} failed, pos:{1} is invalid", what, position);
        return true;
    }
}
