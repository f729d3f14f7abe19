/*
 * Keeps debug nodes in one list per ObjType and parents them to a shared root that survives scene
 * changes. AddObject makes the root when needed, then names, attaches and lists the node;
 * RemoveObject takes one out by type and name, and Reset empties one type or all of them. The
 * lists and the hierarchy must change together, so nodes should come and go through these methods.
 */
using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.Utility.Editor;

/// <summary>Shows what cannot be seen as plain things in the world, all below one object that stays when the scene changes.</summary>
public static partial class DebugObjectTool
{
    const string RootName = "DebugObjectRoot";

    /// <summary>
    /// A list for each declared ObjType exists from the start, so AddObject and Reset can index
    /// without a check.
    /// </summary>
    static readonly Dictionary<ObjType, List<Scenode>> debugObjects = Enum.GetValues<ObjType>().ToDictionary(type => type, _ => new List<Scenode>());

    public static Scenode? DebugObjRoot { get; private set; }

    public static void CheckInit()
    {
        if (DebugObjRoot)
            return;
        DebugObjRoot = new(RootName);
        VeltObject.DontDestroyOnLoad(DebugObjRoot);
    }

    public static void Reset() => ClearObjects();

    public static void Reset(ObjType objType)
    {
        CheckInit();
        foreach (var shown in debugObjects[objType])
            VeltObject.Destroy(shown);
        // Destroyed nodes have to leave the list as well, because AddObject takes its default
        // names from the count.
        debugObjects[objType].Clear();
    }

    public static void ClearObjects()
    {
        // Reset empties the inner lists but leaves the dictionary itself alone, so it may be
        // called inside this loop.
        foreach (var (type, _) in debugObjects)
            Reset(type);
    }

    /// <param name="name">Without one it gets its number.</param>
    public static void AddObject(ObjType objType, Scenode? obj, string? name)
    {
        CheckInit();
        if (!obj)
            return;
        var list = debugObjects[objType];
        // The number is how many nodes of this type are listed before this one, so the first is
        // Debug_0.
        obj!.Name = string.IsNullOrEmpty(name) ? $"Debug_{list.Count}" : name;
        // What only shows something is in nobody's way.
        if (obj.GetComponent<ColliderProxy>() is { } collider)
            collider.Enabled = false;
        // Passing true keeps the node's place in the world as the Add methods computed it.
        obj.Transform.SetParent(DebugObjRoot!.Transform, true);
        list.Add(obj);
    }

    /// <summary>The newest of that name.</summary>
    public static void RemoveObject(ObjType objType, string name)
    {
        // Searches from the end of the list and passes over nodes that are already gone.
        // FindLastIndex gives -1 when nothing matches, which fails the pattern and leaves the list
        // untouched.
        if (!debugObjects.TryGetValue(objType, out var list) || list.FindLastIndex(shown => shown && shown.Name == name) is not (>= 0 and var place))
            return;
        VeltObject.Destroy(list[place]);
        list[place] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    public static void RemoveCube(string name) => RemoveObject(ObjType.ECube, name);
    public static void RemoveSphere(string name) => RemoveObject(ObjType.ESphere, name);
    public static void RemoveRay(string name) => RemoveObject(ObjType.ERay, name);
    public static void RemoveCollider(string name) => RemoveObject(ObjType.ECollider, name);
}
