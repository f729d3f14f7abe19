/*
 * Maps ids to scene objects so that RefreshState can show or hide one by its id alone. An enabled
 * manager registers its Ctrls, and a disabled one removes their ids again. The map is static and
 * shared by all managers, so ids must differ between scenes that are enabled together.
 */
using DAraz;
using VeltEngine;

namespace Orvex.Streaming;

/// <summary>Knows the objects with an id in the scene that it stands in.</summary>
public sealed class SceneObjectCtrlManager : VeltBehaviour
{
    static readonly Dictionary<ushort, Scenode> Obtains = [];

    public SceneObjectCtrl?[] Ctrls = [];

    protected override void OnEnable()
    {
        foreach (var ctrl in Ctrls)
            if (ctrl)
                Register(ctrl!.ObjUuid, ctrl.Scenode);
    }

    protected override void OnDisable()
    {
        foreach (var ctrl in Ctrls)
            if (ctrl)
                UnRegister(ctrl!.ObjUuid);
    }

    public static void Register(ushort uuid, Scenode obj)
    {
        // Id 0 is left out. On a duplicate the object registered first keeps the id.
        if (uuid != 0 && !Obtains.TryAdd(uuid, obj))
            ZDebug.LogError("[SceneObjectCtrlManager] {0} and {1} have the same uuid:{2}", obj.Name, Obtains[uuid].Name, uuid);
    }

    public static void UnRegister(ushort uuid) => Obtains.Remove(uuid);

    /// <returns>False when there is no such object.</returns>
    public static bool RefreshState(ushort uuid, bool visible)
    {
        if (!Obtains.TryGetValue(uuid, out var obj))
            return false;
        // A destroyed object can still be in the map; dropping it makes later calls return false
        // without another error.
        if (!obj)
        {
            ZDebug.LogError("[SceneObjectCtrlManager] RefreshState failed, because obj is destroyed!!!! uuid:{0}", uuid);
            Obtains.Remove(uuid);
            return false;
        }
        obj.SetActive(visible);
        return true;
    }

    public static void Clear() => Obtains.Clear();
}
