using VeltEngine;

namespace Orvex.Utility;

public static class ZPinchUtils
{
    /// <summary>
    /// Adds to one axis of a bone's scale: 0 is x, 1 is y, 2 is z, any other adds nothing. A bone that does not inherit its
    /// parent's scale is first freed, once, of what the present slider did to the parent.
    /// </summary>
    public static void AddValue(ref PinchGaleData pinchGaleData, in bool notInheritFather, in uint parentName, in uint transName, float value, int modifyType)
    {
        var scale = ScaleOf(pinchGaleData, transName);
        if (notInheritFather && !pinchGaleData.HasDoneSet.Contains(transName) && pinchGaleData.ChangeTransDict.TryGetValue(parentName, out var before))
        {
            var now = ScaleOf(pinchGaleData, parentName);
            if (!now.Equals(before))
            {
                scale = Vector3.Scale(Vector3.Scale(scale, before), new(1 / now.X, 1 / now.Y, 1 / now.Z));
                Store(pinchGaleData, transName, scale);
            }
            pinchGaleData.HasDoneSet.Add(transName);
        }
        pinchGaleData.ChangeTransDict.TryAdd(transName, scale);
        if (Mathf.Approximately(value, 0))
            return;
        if (modifyType is >= 0 and <= 2)
            scale[modifyType] += value;
        Store(pinchGaleData, transName, scale);
    }

    static Vector3 ScaleOf(in PinchGaleData data, uint bone) => data.ModifedLocalScale.TryGetValue(bone, out var scale) ? scale : Vector3.One;

    static void Store(PinchGaleData data, uint bone, Vector3 scale) => data.ModifedLocalScale[bone] = scale;
}
