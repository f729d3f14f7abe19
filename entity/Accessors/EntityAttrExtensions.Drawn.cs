/*
 * Passes placement and animation from an entity to its model. Without a model, setting a place
 * does nothing and reading the rotation gives the virtual one. Animation requests are objects
 * handed over by the caller, so they need an owner even then and are given back.
 */
namespace Orvex.ZGame;

// The body of an entity; without one there is nothing to place.
public static partial class EntityAttrExtensions
{
    public static Quaternion GetAttrGoRotation(this ZEntity entity) => entity.Model?.GetAttrGoRotation() ?? entity.GetLocalAttrVirtualRot();

    public static void SetAttrGoPosition(this ZEntity entity, Vector3 position) => entity.Model?.SetAttrGoPosition(position);

    public static void SetAttrGoRotation(this ZEntity entity, Quaternion rotation) => entity.Model?.SetAttrGoRotation(rotation);

    public static void SetAttrGroundPosition(this ZEntity entity, Vector3 position) => entity.Model?.SetAttrGroundPosition(position);

    /// <summary>Takes the request over.</summary>
    public static void SetAttrAnimBaseWithLevel(this ZEntity entity, AnimBaseData? data, EAnimBaseLevel level)
    {
        // Either the model gets the request or it is returned here, so the caller must not touch
        // it after the call in either case.
        if (entity.Model is { } model)
            model.SetAttrAnimBaseWithLevel(data, level);
        else
            AnimBaseData.Return(ref data);
    }

    /// <inheritdoc cref="SetAttrAnimBaseWithLevel(ZEntity, AnimBaseData, EAnimBaseLevel)"/>
    public static void SetAttrAnimUpper(this ZEntity entity, AnimUpperData? data)
    {
        // Follows the same rule of ownership as the base animation above.
        if (entity.Model is { } model)
            model.SetAttrAnimUpper(data);
        else
            AnimUpperData.Return(ref data);
    }
}
