/*
 * Converts points between the world and the space of a body, either by the attributes of the model
 * or by its ModelGoComp. The overloads that take a model fetch position, rotation and scale and
 * leave the sums to the two that take these directly. Those are inverses of each other as long as
 * no axis has a scale of 0. Without a body to go by, a point comes back unchanged and an error is
 * logged.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

// Places as a body sees them, and back.
partial class ZModelHelper
{
    public static Vector3 LocalPosToWorld(ZModel? model, Vector3 localPos)
    {
        // The attribute holds one scale for the three axes, hence the vector of equal parts.
        if (model != null)
            return LocalPosToWorld(model.GetAttrGoPosition(), model.GetAttrGoRotation(), Vector3.One * model.GetAttrGoScaleFinal(), localPos);
        ZDebug.LogError("ZModelHelper.LocalPosToWorld model is null");
        return localPos;
    }

    public static Vector3 WorldPosToLocal(ZModel? model, Vector3 worldPos)
    {
        if (model != null)
            return WorldPosToLocal(model.GetAttrGoPosition(), model.GetAttrGoRotation(), Vector3.One * model.GetAttrGoScaleFinal(), worldPos);
        ZDebug.LogError("ZModelHelper.WorldPosToLocal model is null");
        return worldPos;
    }

    /// <summary>By where the body stands on the screen, which may lag behind.</summary>
    public static Vector3 LocalPosToWorldGoComp(ZModel? model, Vector3 localPos)
    {
        // Fails for a model without a ModelGoComp as well as for null, with the same log.
        if (model?.ModelGoComp is { } body)
            return LocalPosToWorld(body.Position, body.Rotation, body.Scale, localPos);
        ZDebug.LogError("ZModelHelper.LocalPosToWorldGoComp model is null");
        return localPos;
    }

    public static Vector3 WorldPosToLocalGoComp(ZModel? model, Vector3 worldPos)
    {
        if (model?.ModelGoComp is { } body)
            return WorldPosToLocal(body.Position, body.Rotation, body.Scale, worldPos);
        ZDebug.LogError("ZModelHelper.WorldPosToLocalGoComp model is null");
        return worldPos;
    }

    public static Vector3 LuaWorldPosToLocal(ZModel? model, float x, float y, float z) => WorldPosToLocal(model, new(x, y, z));

    /// <summary>
    /// Scale, then rotation, then position. At (10, 0, 0), unrotated and with scale 2, the local
    /// point (1, 0, 0) becomes (12, 0, 0).
    /// </summary>
    public static Vector3 LocalPosToWorld(Vector3 position, Quaternion rotation, Vector3 scale, Vector3 localPos) => position + rotation * new Vector3(scale.X * localPos.X, scale.Y * localPos.Y, scale.Z * localPos.Z);

    public static Vector3 WorldPosToLocal(Vector3 position, Quaternion rotation, Vector3 scale, Vector3 worldPos)
    {
        // Undoes the steps in reverse order: (12, 0, 0) less the position is (2, 0, 0), and
        // divided by the scale (1, 0, 0) again.
        var way = Quaternion.Inverse(rotation) * (worldPos - position);
        return new(Divide(way.X, scale.X), Divide(way.Y, scale.Y), Divide(way.Z, scale.Z));

        // An axis scaled to almost 0 gives 0 instead of an infinite or undefined number.
        static float Divide(float value, float by) => Mathf.Approximately(by, 0) ? 0 : value / by;
    }

    /// <summary>The body stands upright, and looks where it did.</summary>
    public static void CorrectGORotation(ZModel model) => model.SetAttrGoRotation(Quaternion.Euler(0, model.GetAttrGoRotation().EulerAngles.Y, 0));
}
